import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay } from '../overlays/Overlay'
import styles from './showDrawer.module.css'

interface DrawerOptions {
  width: number
  side?: 'left' | 'right'
  /** Keeps the title bar visible. A tap on it also closes the drawer. */
  isBelowTitle?: boolean
}

/** Opens a drawer at the side, as high as the page. */
export function showDrawer(
  label: string,
  content: (close: () => void) => ReactNode,
  { width, side = 'right', isBelowTitle }: DrawerOptions,
) {
  const close = () => drawer.close()
  const drawer = navigator.show(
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
