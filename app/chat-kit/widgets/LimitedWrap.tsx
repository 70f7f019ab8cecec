import { type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './LimitedWrap.module.css'

interface LimitedWrapProps {
  /** One element for each item. */
  children: ReactNode
  maxLines: number
  spacing: number
  /** Shown at the end of the last line if not all items fit. */
  overflowWidget?: ReactNode
}

/** Lays out items like words, on at most `maxLines` lines. */
export function LimitedWrap({ children, maxLines, spacing, overflowWidget }: LimitedWrapProps) {
  const wrap = useRef<HTMLDivElement>(null)
  const hasOverflow = Boolean(overflowWidget)
  useLayoutEffect(() => {
    const limit = () => hideOverflow(wrap.current!, maxLines, hasOverflow)
    limit()
    const widths = new ResizeObserver(limit)
    widths.observe(wrap.current!.parentElement!)
    return () => widths.disconnect()
  })
  return (
    <div ref={wrap} className={styles.wrap} style={{ gap: `0 ${spacing}px` }}>
      {children}
      {/* Hidden from the start. Otherwise each `LimitedWrap` of a list would cause another layout of the page. */}
      {overflowWidget && <span data-beyond="">{overflowWidget}</span>}
    </div>
  )
}

function hideOverflow(wrap: HTMLElement, maxLines: number, hasOverflow: boolean) {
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

/** The index of the first item that does not fit, or -1. An item that is not to the right of the previous one begins a line. */
function firstBeyond(items: HTMLElement[], maxLines: number): number {
  let line = 0
  let left = Number.POSITIVE_INFINITY
  return items.findIndex(({ offsetLeft }) => {
    if (offsetLeft <= left) line++
    left = offsetLeft
    return line > maxLines
  })
}
