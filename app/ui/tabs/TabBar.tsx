import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import { CustomUnderlineTabIndicator } from './CustomUnderlineTabIndicator'
import styles from './TabBar.module.css'

export interface TabBarHandle {
  /** Moves the line along with the pages: 0.5 is halfway from the first tab to the second. */
  follow: (position: number) => void
}

export interface TabBarProps {
  tabs: readonly string[]
  index: number
  onChange: (index: number) => void
  /** Whether tabs are as wide as their labels, and the bar scrolls. Otherwise the tabs share the width. */
  scrolls?: boolean
  /** Width of the line below the selected tab. */
  indicatorWidth?: number
  className?: string
  /** For pages that are swiped. They call `follow` to move the line. */
  ref?: Ref<TabBarHandle>
}

/** A row of tabs, with a short line below the selected one. */
export function TabBar({ tabs, index, onChange, scrolls, indicatorWidth, className = '', ref }: TabBarProps) {
  const bar = useRef<HTMLDivElement>(null)
  const indicator = useRef<HTMLSpanElement>(null)
  const position = useRef(index)
  if (!ref) position.current = index

  const placeIndicator = () => {
    const centreOf = (tabIndex: number) => {
      const { offsetLeft = 0, offsetWidth = 0 } = (bar.current?.children[tabIndex] ?? {}) as Partial<HTMLElement>
      return offsetLeft + offsetWidth / 2
    }
    const leftTab = Math.floor(position.current)
    const fraction = position.current - leftTab
    const centre = centreOf(leftTab) + (fraction && (centreOf(leftTab + 1) - centreOf(leftTab)) * fraction)
    if (indicator.current) indicator.current.style.translate = `calc(${centre}px - 50%)`
  }
  useImperativeHandle(ref, () => ({
    follow(newPosition) {
      position.current = newPosition
      placeIndicator()
    },
  }))

  // Places the line again when the width of a label changes. That depends on the selection, the screen and the font.
  useLayoutEffect(() => {
    placeIndicator()
    const widthObserver = new ResizeObserver(placeIndicator)
    for (const tab of bar.current!.children) widthObserver.observe(tab)
    return () => widthObserver.disconnect()
  })
  useLayoutEffect(() => {
    const tab = bar.current!.children[index] as HTMLElement | undefined
    if (tab) bar.current!.scrollTo({ left: tab.offsetLeft + (tab.offsetWidth - bar.current!.offsetWidth) / 2, behavior: 'smooth' })
  }, [index])

  return (
    <div
      ref={bar}
      className={`${styles.bar} ${className}`}
      data-scrolls={scrolls || undefined}
      data-follows={ref ? true : undefined}
      role="tablist"
    >
      {tabs.map((tab, tabIndex) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a label may contain a number that changes
          key={tabIndex}
          type="button"
          role="tab"
          className={styles.tab}
          data-label={tab}
          aria-selected={tabIndex === index}
          onClick={() => onChange(tabIndex)}
        >
          {tab}
        </button>
      ))}
      <CustomUnderlineTabIndicator ref={indicator} width={indicatorWidth} />
    </div>
  )
}
