import type { ReactNode } from 'react'
import { Overlay, type OverlayOptions } from '../overlays/Overlay'
import { useSwipeAway } from '../overlays/useSwipeAway'
import styles from './Sheet.module.css'
import { SheetHeader } from './SheetHeader'

export interface SheetOptions extends OverlayOptions {
  /** Shown above the content, which then scrolls if it is too long. */
  title?: string
  /** Default: as high as its content. */
  height?: string
}

interface SheetProps extends SheetOptions {
  onLeave: () => void
  content: () => ReactNode
}

/** A white sheet over the lower part of the screen. With `closing: 'free'`, the user can also push it down. */
export function Sheet({ title, height, closing = 'free', label = title, onLeave, content, ...overlay }: SheetProps) {
  const swipe = useSwipeAway('down', onLeave)
  return (
    <Overlay
      {...overlay}
      className={styles.ground}
      slides
      card={{ className: styles.sheet, style: { height }, ...(closing === 'free' ? swipe : {}) }}
      closing={closing}
      label={label}
      onLeave={onLeave}
      content={() =>
        title === undefined ? (
          content()
        ) : (
          <>
            <SheetHeader title={title} />
            <div className={styles.content}>{content()}</div>
          </>
        )
      }
    />
  )
}
