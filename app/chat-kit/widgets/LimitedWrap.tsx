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
  const wrapper = useRef<HTMLDivElement>(null)
  const hasOverflow = Boolean(overflowWidget)
  useLayoutEffect(() => {
    const update = () => hideOverflow(wrapper.current!, maxLines, hasOverflow)
    update()
    const widthObserver = new ResizeObserver(update)
    widthObserver.observe(wrapper.current!.parentElement!)
    return () => widthObserver.disconnect()
  })
  return (
    <div ref={wrapper} className={styles.wrap} style={{ gap: `0 ${spacing}px` }}>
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

  const firstHiddenIndex = findFirstBeyond(items, maxLines)
  if (firstHiddenIndex < 0) return
  const shownItems = items.slice(0, firstHiddenIndex)
  for (const item of items.slice(firstHiddenIndex)) hide(item, true)
  if (!overflow) return
  hide(overflow, false)
  while (shownItems.length > 0 && findFirstBeyond([...shownItems, overflow], maxLines) >= 0) hide(shownItems.pop()!, true)
}

/** The index of the first item that does not fit, or -1. An item that is not to the right of the previous one begins a line. */
function findFirstBeyond(items: HTMLElement[], maxLines: number): number {
  let line = 0
  let previousLeft = Number.POSITIVE_INFINITY
  return items.findIndex(({ offsetLeft }) => {
    if (offsetLeft <= previousLeft) line++
    previousLeft = offsetLeft
    return line > maxLines
  })
}
