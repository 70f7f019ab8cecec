import { observer } from 'mobx-react-lite'
import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { TabBar, type TabBarHandle, type TabBarProps } from './TabBar'
import styles from './TabPages.module.css'

interface TabPagesProps extends Omit<TabBarProps, 'ref'> {
  /** Rendered when its tab is first selected or swiped to, and kept from then on. */
  page: (index: number) => ReactNode
}

/** A tab bar with the pages below, which can be swiped. */
export const TabPages = observer(function TabPages({ page, ...barProps }: TabPagesProps) {
  const { tabs, index, onChange } = barProps
  const pages = useRef<HTMLDivElement>(null)
  const tabBar = useRef<TabBarHandle>(null)
  /** True while the pages slide to a tapped tab, until they arrive or a finger touches them. Pages in between are not opened. */
  const isSliding = useRef(false)
  const [openedIndexes, setOpenedIndexes] = useState<ReadonlySet<number>>(new Set([index]))
  const openPages = (indexes: number[]) => {
    if (indexes.some((tabIndex) => !openedIndexes.has(tabIndex))) setOpenedIndexes(new Set([...openedIndexes, ...indexes]))
  }
  if (!openedIndexes.has(index)) openPages([index])

  const isFirstLayout = useRef(true)
  useLayoutEffect(() => {
    const { clientWidth, scrollLeft } = pages.current!
    const isInstant = isFirstLayout.current || matchMedia('(prefers-reduced-motion: reduce)').matches
    isFirstLayout.current = false
    if (!isSliding.current && Math.round(scrollLeft / clientWidth) === index) return
    const left = index * clientWidth
    isSliding.current = scrollLeft !== left
    pages.current!.scrollTo({ left, behavior: isInstant ? 'instant' : 'smooth' })
  }, [index])

  const positionOf = ({ currentTarget }: UIEvent) => currentTarget.scrollLeft / currentTarget.clientWidth
  return (
    <div className={styles.whole}>
      <TabBar {...barProps} ref={tabBar} />
      <div
        ref={pages}
        className={styles.pages}
        onTouchStart={() => (isSliding.current = false)}
        onScroll={(event) => {
          if (event.target !== event.currentTarget) return
          const position = positionOf(event)
          tabBar.current!.follow(position)
          if (Math.abs(position - index) < 0.01) isSliding.current = false
          else if (!isSliding.current) openPages([Math.floor(position), Math.ceil(position)])
        }}
        onScrollEnd={(event) => {
          if (event.target !== event.currentTarget) return
          const settledIndex = Math.round(positionOf(event))
          // While `isSliding`, the event belongs to an earlier slide.
          if (!isSliding.current && settledIndex !== index) onChange(settledIndex)
        }}
      >
        {tabs.map((tab, tabIndex) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a label may contain a number that changes, but its page stays
          <div key={tabIndex} className={styles.page} role="tabpanel" aria-label={tab} inert={tabIndex !== index}>
            {openedIndexes.has(tabIndex) && page(tabIndex)}
          </div>
        ))}
      </div>
    </div>
  )
})
