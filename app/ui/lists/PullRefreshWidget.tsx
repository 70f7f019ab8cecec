import { observer } from 'mobx-react-lite'
import {
  createContext,
  type PointerEvent,
  type ReactNode,
  type UIEvent,
  useCallback,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { debounce } from '../../core/helpers/debounce'
import type { PagedList } from '../../core/lists/PagedList'
import { Spinner } from '../images/Spinner'
import { LoadMore } from './LoadMore'
import { type HeaderState, Pull } from './Pull'
import styles from './PullRefreshWidget.module.css'
import { useReading } from './useReading'

const headerTexts: Record<HeaderState, string> = {
  idle: '下拉刷新',
  canRefresh: '释放立即刷新',
  refreshing: '正在刷新',
  completed: '加载完毕',
  failed: '获取失败',
}

const textHeader = (state: HeaderState) => (
  <>
    {state === 'refreshing' && <Spinner />}
    {headerTexts[state]}
  </>
)

/** The next page is asked for this far ahead, so that the user seldom sees the end. */
const aheadOfEnd = 600
/** The rows have their heights when none has changed for so long. */
const rowsSettleMs = 100
/** A list that has not moved for so long has come to rest. */
const restMs = 150

interface PullRefreshWidgetProps {
  /** Pulled down it is read anew; near its end its next page comes; what failed is read again when the network is back. */
  list?: PagedList<any, any>
  /** What pulling down does, where it is not to reload the list. Answers false when it failed. */
  onRefresh?: () => Promise<unknown>
  enablePullDown?: boolean
  /** In place of the usual texts above what is pulled down. */
  header?: (state: HeaderState) => ReactNode
  /** For a table that is wider than the screen. */
  scrollsSideways?: boolean
  children: ReactNode
}

const Scroller = createContext<HTMLElement | null>(null)
/** The element that scrolls what a `PullRefreshWidget` holds; null until it is there. */
export const useScroller = () => useContext(Scroller)

/** A list that leaves room on the screen can't be scrolled to its end: it goes on by itself. */
function useFill(list: PagedList<any, any> | undefined, scroller: HTMLElement | null) {
  const canGoOn = list?.status === 'idle' && list.hasMore
  const count = list?.rows.length
  // biome-ignore lint/correctness/useExhaustiveDependencies: each further page may still leave room
  useEffect(() => {
    if (!canGoOn || !scroller) return
    const fill = () => scroller.clientHeight > 0 && scroller.scrollHeight <= scroller.clientHeight && void list.loadMore()
    let timer: ReturnType<typeof setTimeout> | undefined
    const fillSoon = () => {
      clearTimeout(timer)
      timer = setTimeout(fill, rowsSettleMs)
    }
    const heights = new MutationObserver(fillSoon)
    heights.observe(scroller, { subtree: true, attributeFilter: ['style'] })
    fillSoon()
    return () => {
      clearTimeout(timer)
      heights.disconnect()
    }
  }, [canGoOn, count, list, scroller])
}

/** Scrolls what it holds, and lets it be pulled past its top and its end. */
export const PullRefreshWidget = observer(function PullRefreshWidget({
  list,
  onRefresh,
  enablePullDown = true,
  header = textHeader,
  scrollsSideways = false,
  children,
}: PullRefreshWidgetProps) {
  const [pull] = useState(() => new Pull())
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  /** A finger lies on the list, and has not begun to scroll: a glide that it has stopped may still be heard of. */
  const isHeld = useRef(false)
  const [restSoon] = useState(() => debounce((element: Element) => element.removeAttribute('data-scrolling'), restMs))
  const connect = useCallback(
    (element: HTMLElement | null) => {
      setScroller(element)
      return pull.connect(element)
    },
    [pull],
  )
  useLayoutEffect(() => {
    const refresh = onRefresh ?? list?.reload
    pull.actions = { refresh: enablePullDown ? refresh : undefined, loadMore: list?.hasMore ? list.loadMore : undefined }
  })
  const onScroll = ({ currentTarget }: UIEvent) => {
    const { scrollTop, clientHeight, scrollHeight } = currentTarget
    if (!isHeld.current) {
      currentTarget.toggleAttribute('data-scrolling', true)
      restSoon(currentTarget)
    }
    if (list?.status === 'idle' && scrollTop > 0 && scrollTop + clientHeight > scrollHeight - aheadOfEnd) void list.loadMore()
  }
  const onPointerDown = ({ currentTarget }: PointerEvent) => {
    isHeld.current = true
    currentTarget.removeAttribute('data-scrolling')
  }
  const letGo = () => {
    isHeld.current = false
  }
  useFill(list, scroller)
  useReading(list)
  return (
    <div className={styles.frame}>
      <div className={styles.moved}>
        <div className={styles.header}>{header(pull.header)}</div>
        <div
          ref={connect}
          className={styles.scroller}
          data-sideways={scrollsSideways || undefined}
          onScroll={onScroll}
          onPointerDownCapture={onPointerDown}
          onPointerUpCapture={letGo}
          onPointerCancelCapture={letGo}
        >
          <Scroller value={scroller}>{children}</Scroller>
          {list?.hasMore && <LoadMore list={list} canLoad={pull.canLoad} />}
        </div>
      </div>
    </div>
  )
})
