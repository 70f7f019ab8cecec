import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay, type OverlayOptions } from '../overlays/Overlay'
import styles from './showDialog.module.css'

interface DialogOptions extends OverlayOptions {
  /** The content draws its own card. */
  isBare?: boolean
}

/** Lays a white card over the screen. It closes by its own `close`, whatever else is open, and `closed` tells with what. */
export function showDialog<T = void>(
  content: (close: (result?: T) => void) => ReactNode,
  { closing = 'guarded', isBare, ...overlay }: DialogOptions = {},
) {
  const shown = navigator.show<T>(
    <Overlay
      className={styles.ground}
      card={{ className: isBare ? styles.bare : styles.card }}
      {...overlay}
      closing={closing}
      onLeave={() => shown.close()}
      content={() => content(shown.close)}
    />,
  )
  return shown
}
