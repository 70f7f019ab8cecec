import type { ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay, type OverlayOptions } from '../overlays/Overlay'
import styles from './showDialog.module.css'

interface DialogOptions extends OverlayOptions {
  /** The content draws its own card. */
  isBare?: boolean
}

/** Shows a white card. `close` closes it even if something else is open above it, and `closed` resolves to the result. */
export function showDialog<T = void>(
  content: (close: (result?: T) => void) => ReactNode,
  { closing = 'guarded', isBare, ...overlay }: DialogOptions = {},
) {
  const dialog = navigator.show<T>(
    <Overlay
      className={styles.ground}
      card={{ className: isBare ? styles.bare : styles.card }}
      {...overlay}
      closing={closing}
      onLeave={() => dialog.close()}
      content={() => content(dialog.close)}
    />,
  )
  return dialog
}
