import type { CSSProperties, ReactNode } from 'react'
import { navigator } from '../../core/pages/navigator'
import { ClosableHeader } from '../../ui/overlays/ClosableHeader'
import { Overlay } from '../../ui/overlays/Overlay'
import styles from './showPopupWindow.module.css'

interface PopupOptions {
  title?: string
  width?: number | string
  height?: number | string
  /** The position of the upper left corner, as far as there is room. Default: centered. */
  offset?: { x: number; y: number }
  /** Dims the page behind the popup. */
  isDarkBackground?: boolean
}

/** Opens a popup over the page. A tap beside it closes it. */
export function showPopupWindow<T = void>(
  content: (close: (result?: T) => void) => ReactNode,
  { title, width, height, offset, isDarkBackground = true }: PopupOptions = {},
) {
  const cornerStyle = offset && ({ '--x': `${offset.x}px`, '--y': `${offset.y}px` } as CSSProperties)
  const popup = navigator.show<T>(
    <div className={styles.place} style={cornerStyle} data-placed={offset ? true : undefined} data-dark={isDarkBackground || undefined}>
      <Overlay
        className={styles.ground}
        card={{ className: styles.window, style: { width, height } }}
        closing="free"
        label={title}
        onLeave={() => popup.close()}
        content={() => (
          <>
            {title && <ClosableHeader title={title} onClose={() => popup.close()} />}
            {content(popup.close)}
          </>
        )}
      />
    </div>,
  )
  return popup
}
