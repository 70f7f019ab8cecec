import { observer } from 'mobx-react-lite'
import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'
import { TabBar, type TabBarHandle, type TabBarProps } from './TabBar'
import styles from './TabPages.module.css'

interface TabPagesProps extends Omit<TabBarProps, 'ref'> {
  /** Drawn when its tab is first chosen, and kept from then on. */
  page: (index: number) => ReactNode
}

/** A tab bar over its pages, which a finger swipes from one to the next. */
export const TabPages = observer(function TabPages({ page, ...bar }: TabPagesProps) {
  const { tabs, index, onChange } = bar
  const pages = useRef<HTMLDivElement>(null)
  const line = useRef<TabBarHandle>(null)
  /** After a tap, until a finger takes over: the pages between are only passed by. */
  const isSliding = useRef(false)
  const [opened, setOpened] = useState<ReadonlySet<number>>(new Set([index]))
  const open = (places: number[]) => {
    if (places.some((place) => !opened.has(place))) setOpened(new Set([...opened, ...places]))
  }
  if (!opened.has(index)) open([index])

  const isFirst = useRef(true)
  useLayoutEffect(() => {
    const { clientWidth, scrollLeft } = pages.current!
    const isCalm = isFirst.current || matchMedia('(prefers-reduced-motion: reduce)').matches
    isFirst.current = false
    if (!isSliding.current && Math.round(scrollLeft / clientWidth) === index) return
    const left = index * clientWidth
    isSliding.current = scrollLeft !== left
    pages.current!.scrollTo({ left, behavior: isCalm ? 'instant' : 'smooth' })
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
          if (!isSliding.current && settled !== index) onChange(settled) // else it is the slide before that has ended
        }}
      >
        {tabs.map((tab, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a label changes with what it counts, its page stays
          <div key={place} className={styles.page} role="tabpanel" aria-label={tab} inert={place !== index}>
            {opened.has(place) && page(place)}
          </div>
        ))}
      </div>
    </div>
  )
})
