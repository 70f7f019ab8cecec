import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import { CustomUnderlineTabIndicator } from './CustomUnderlineTabIndicator'
import styles from './TabBar.module.css'

export interface TabBarHandle {
  /** Moves the line with the pages: 0.5 is half way from the first tab to the second. */
  follow: (position: number) => void
}

export interface TabBarProps {
  tabs: readonly string[]
  index: number
  onChange: (index: number) => void
  /** Tabs as wide as their labels, which scroll sideways; else they share the width. */
  scrolls?: boolean
  /** How long the line under the chosen tab is. */
  indicatorWidth?: number
  className?: string
  /** For pages that are swiped: they move the line from then on. */
  ref?: Ref<TabBarHandle>
}

/** Labels in a row, one of them chosen, with a short line under it. */
export function TabBar({ tabs, index, onChange, scrolls, indicatorWidth, className = '', ref }: TabBarProps) {
  const bar = useRef<HTMLDivElement>(null)
  const indicator = useRef<HTMLSpanElement>(null)
  const position = useRef(index)
  if (!ref) position.current = index

  const place = () => {
    const centreOf = (tab: number) => {
      const { offsetLeft = 0, offsetWidth = 0 } = (bar.current?.children[tab] ?? {}) as Partial<HTMLElement>
      return offsetLeft + offsetWidth / 2
    }
    const before = Math.floor(position.current)
    const part = position.current - before
    const centre = centreOf(before) + (part && (centreOf(before + 1) - centreOf(before)) * part)
    if (indicator.current) indicator.current.style.translate = `calc(${centre}px - 50%)`
  }
  useImperativeHandle(ref, () => ({
    follow(to) {
      position.current = to
      place()
    },
  }))

  // The labels change their widths with the choice, the screen and the font.
  useLayoutEffect(() => {
    place()
    const widths = new ResizeObserver(place)
    for (const tab of bar.current!.children) widths.observe(tab)
    return () => widths.disconnect()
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
      {tabs.map((tab, place) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a label changes with what it counts
          key={place}
          type="button"
          role="tab"
          className={styles.tab}
          data-label={tab}
          aria-selected={place === index}
          onClick={() => onChange(place)}
        >
          {tab}
        </button>
      ))}
      <CustomUnderlineTabIndicator ref={indicator} width={indicatorWidth} />
    </div>
  )
}
