import { type ReactNode, type RefObject, useLayoutEffect, useMemo, useRef } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { IndexBar } from './IndexBar'
import { PullRefreshWidget, useScroller } from './PullRefreshWidget'
import styles from './SectionedListView.module.css'
import type { SectionedEntry } from './sections'

interface SectionedListViewProps<T> {
  /** Sorted by their tags, as `groupByFirstLetter` returns them. */
  entries: SectionedEntry<T>[]
  row: (item: T) => ReactNode
  rowKey: (item: T) => string | number | bigint
  /** Returns the title of a section, or an empty text for none. */
  sectionTitle?: (tag: string) => string
  showIndexBar?: boolean
  /** Called after pulling down. Resolves to false if it failed. */
  onRefresh?: () => Promise<unknown>
}

/** A row, or the title above a section. */
type Line<T> = { title: string } | { title?: undefined; item: T }

const titleHeight = 40
const defaultTitle = (tag: string) => (tag === '@' ? '' : tag)

/**
 * A list with sections from A to Z. The title of the topmost section stays visible, and an index bar leads to the others. Only
 * the rows near the screen are rendered. A row with observable data has to be an `observer` itself.
 */
export function SectionedListView<T>(props: SectionedListViewProps<T>) {
  const { entries, row, rowKey, sectionTitle = defaultTitle, showIndexBar = true, onRefresh } = props
  const list = useRef<VirtualizerHandle>(null)
  const lines = useMemo(() => linesOf(entries, sectionTitle), [entries, sectionTitle])
  const jump = (letter: string) => list.current?.scrollToIndex(lines.findIndex(({ title }) => title === sectionTitle(letter)))
  return (
    <div className={styles.frame}>
      <PullRefreshWidget onRefresh={onRefresh} enablePullDown={Boolean(onRefresh)}>
        <Lines list={list} lines={lines} row={row} rowKey={rowKey} />
      </PullRefreshWidget>
      {showIndexBar && <IndexBar letters={[...new Set(entries.map(({ tag }) => tag))].filter((tag) => tag && tag !== '@')} onJump={jump} />}
    </div>
  )
}

function linesOf<T>(entries: SectionedEntry<T>[], titleOf: (tag: string) => string): Line<T>[] {
  return entries.flatMap(({ tag, item }, index) => {
    const title = tag === entries[index - 1]?.tag ? '' : titleOf(tag)
    return title ? [{ title }, { item }] : [{ item }]
  })
}

interface LinesProps<T> extends Pick<SectionedListViewProps<T>, 'row' | 'rowKey'> {
  list: RefObject<VirtualizerHandle | null>
  lines: Line<T>[]
}

function Lines<T>({ list, lines, row, rowKey }: LinesProps<T>) {
  const scroller = useScroller()
  const heading = useRef<HTMLDivElement>(null)
  const titles = useMemo(() => lines.flatMap(({ title }, index) => (title ? [{ title, index }] : [])), [lines])

  /** Keeps the title of the current section at the top, until the next title pushes it away. */
  const updateHeading = () => {
    const [virtualizer, element] = [list.current, heading.current]
    if (!virtualizer || !element) return
    const firstVisible = virtualizer.findItemIndex(virtualizer.scrollOffset)
    const currentTitle = titles.findLast(({ index }) => index <= firstVisible)
    const nextTitle = titles.find(({ index }) => index > firstVisible)
    const distanceToNext = nextTitle ? virtualizer.getItemOffset(nextTitle.index) - virtualizer.scrollOffset : titleHeight
    const title = currentTitle?.title ?? ''
    if (element.textContent !== title) element.textContent = title
    element.style.translate = `0 ${Math.min(0, distanceToNext - titleHeight)}px`
  }
  useLayoutEffect(updateHeading)

  if (!scroller) return null
  return (
    <>
      <div className={styles.heading} aria-hidden>
        <div ref={heading} className={styles.title} />
      </div>
      <Virtualizer ref={list} data={lines} scrollRef={{ current: scroller }} bufferSize={400} onScroll={updateHeading}>
        {(line) =>
          line.title === undefined ? (
            <div key={String(rowKey(line.item))}>{row(line.item)}</div>
          ) : (
            <h2 key={`title ${line.title}`} className={styles.title}>
              {line.title}
            </h2>
          )
        }
      </Virtualizer>
    </>
  )
}
