import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay } from '../overlays/Overlay'
import styles from './showDrawer.module.css'

interface DrawerOptions {
  width: number
  side?: 'left' | 'right'
  /** The title bar stays in sight; a tap on it closes the drawer too. */
  isBelowTitle?: boolean
}

/** Slides something in from a side, as high as the page. */
export function showDrawer(
  label: string,
  content: (close: () => void) => ReactNode,
  { width, side = 'right', isBelowTitle }: DrawerOptions,
) {
  const close = () => shown.close()
  const shown = navigator.show(
    <Overlay
      className={`${styles.ground} ${styles[side]} ${isBelowTitle ? styles.belowTitle : ''}`}
      slides
      card={{ className: styles.drawer, style: { width } }}
      closing="free"
      label={label}
      onLeave={close}
      content={() => content(close)}
    />,
  )
}
