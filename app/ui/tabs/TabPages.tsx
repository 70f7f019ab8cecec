import { observer } from 'mobx-react-lite'
import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { TabBar, type TabBarHandle, type TabBarProps } from './TabBar'
import styles from './TabPages.module.css'

interface TabPagesProps extends Omit<TabBarProps, 'ref'> {
  /** Rendered when its tab is first selected or swiped to, and kept from then on. */
  page: (index: number) => ReactNode
}

/** A tab bar with the pages below, which can be swiped. */
export const TabPages = observer(function TabPages({ page, ...bar }: TabPagesProps) {
  const { tabs, index, onChange } = bar
  const pages = useRef<HTMLDivElement>(null)
  const line = useRef<TabBarHandle>(null)
  /** True from a tap on a tab until the pages have arrived or a finger touches them. Pages that only pass by are not opened. */
  const isSliding = useRef(false)
  const [opened, setOpened] = useState<ReadonlySet<number>>(new Set([index]))
  const open = (indexes: number[]) => {
    if (indexes.some((tabIndex) => !opened.has(tabIndex))) setOpened(new Set([...opened, ...indexes]))
  }
  if (!opened.has(index)) open([index])

  const isFirst = useRef(true)
  useLayoutEffect(() => {
    const { clientWidth, scrollLeft } = pages.current!
    const isInstant = isFirst.current || matchMedia('(prefers-reduced-motion: reduce)').matches
    isFirst.current = false
    if (!isSliding.current && Math.round(scrollLeft / clientWidth) === index) return
    const left = index * clientWidth
    isSliding.current = scrollLeft !== left
    pages.current!.scrollTo({ left, behavior: isInstant ? 'instant' : 'smooth' })
  }, [index])

  const positionOf = ({ currentTarget }: UIEvent) => currentTarget.scrollLeft / currentTarget.clientWidth
  return (
    <div className={styles.whole}>
      <TabBar {...bar} ref={line} />
      <div
        ref={pages}
        className={styles.pages}
        onTouchStart={() => (isSliding.current = false)}
        onScroll={(event) => {
          if (event.target !== event.currentTarget) return
          const position = positionOf(event)
          line.current!.follow(position)
          if (Math.abs(position - index) < 0.01) isSliding.current = false
          else if (!isSliding.current) open([Math.floor(position), Math.ceil(position)])
        }}
        onScrollEnd={(event) => {
          if (event.target !== event.currentTarget) return
          const settled = Math.round(positionOf(event))
          if (!isSliding.current && settled !== index) onChange(settled) // if `isSliding`, only an earlier slide has ended
        }}
      >
        {tabs.map((tab, tabIndex) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a label may contain a number that changes, but its page stays
          <div key={tabIndex} className={styles.page} role="tabpanel" aria-label={tab} inert={tabIndex !== index}>
            {opened.has(tabIndex) && page(tabIndex)}
          </div>
        ))}
      </div>
    </div>
  )
})
