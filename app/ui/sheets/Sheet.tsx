import type { ReactNode } from 'react'
import { Overlay, type OverlayOptions } from '../overlays/Overlay'
import { useSwipeAway } from '../overlays/useSwipeAway'
import styles from './Sheet.module.css'
import { SheetHeader } from './SheetHeader'

export interface SheetOptions extends OverlayOptions {
  /** Above the content, which then scrolls when it is long. */
  title?: string
  /** As high as its content, when left out. */
  height?: string
}

interface SheetProps extends SheetOptions {
  onLeave: () => void
  content: () => ReactNode
}

/** A white sheet over the lower part of the screen. A finger pushes it down again, where it may be left freely. */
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
