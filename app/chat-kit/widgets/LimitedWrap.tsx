import { type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './LimitedWrap.module.css'

interface LimitedWrapProps {
  /** One element each. */
  children: ReactNode
  maxLines: number
  spacing: number
  /** Ends the last line where not everything fits. */
  overflowWidget?: ReactNode
}

/** Lays things out like words, on so many lines and no more. */
export function LimitedWrap({ children, maxLines, spacing, overflowWidget }: LimitedWrapProps) {
  const wrap = useRef<HTMLDivElement>(null)
  const hasOverflow = Boolean(overflowWidget)
  useLayoutEffect(() => {
    const limit = () => hideWhatIsBeyond(wrap.current!, maxLines, hasOverflow)
    limit()
    const widths = new ResizeObserver(limit)
    widths.observe(wrap.current!.parentElement!)
    return () => widths.disconnect()
  })
  return (
    <div ref={wrap} className={styles.wrap} style={{ gap: `0 ${spacing}px` }}>
      {children}
      {/* Hidden from the start: else each of many such wraps would have the page laid out anew. */}
      {overflowWidget && <span data-beyond="">{overflowWidget}</span>}
    </div>
  )
}

function hideWhatIsBeyond(wrap: HTMLElement, maxLines: number, hasOverflow: boolean) {
  const items = [...wrap.children] as HTMLElement[]
  const overflow = hasOverflow ? items.pop()! : null
  const hide = (item: HTMLElement, isHidden: boolean) => item.toggleAttribute('data-beyond', isHidden)
  for (const item of items) hide(item, false)
  if (overflow) hide(overflow, true)

  const beyond = firstBeyond(items, maxLines)
  if (beyond < 0) return
  const shown = items.slice(0, beyond)
  for (const item of items.slice(beyond)) hide(item, true)
  if (!overflow) return
  hide(overflow, false)
  while (shown.length > 0 && firstBeyond([...shown, overflow], maxLines) >= 0) hide(shown.pop()!, true)
}

/** A line begins where something stands no further right than what came before it. */
function firstBeyond(items: HTMLElement[], maxLines: number): number {
  let line = 0
  let left = Number.POSITIVE_INFINITY
  return items.findIndex(({ offsetLeft }) => {
    if (offsetLeft <= left) line++
    left = offsetLeft
    return line > maxLines
  })
}
