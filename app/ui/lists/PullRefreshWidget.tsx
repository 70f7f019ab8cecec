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
import { useAutoLoad } from './useAutoLoad'

const headerTexts: Record<HeaderState, string> = {
  idle: '下拉刷新',
  canRefresh: '释放立即刷新',
  refreshing: '正在刷新',
  completed: '加载完毕',
  failed: '获取失败',
}

const drawHeader = (state: HeaderState) => (
  <>
    {state === 'refreshing' && <Spinner />}
    {headerTexts[state]}
  </>
)

/** In pixels. The next page is loaded this far before the end, so that the user seldom has to wait. */
const aheadOfEnd = 600
/** The heights of the rows are final when none has changed for this long. */
const rowsSettleMs = 100
/** The list counts as resting this long after the last scroll event. */
const restMs = 150

interface PullRefreshWidgetProps {
  /** Pulling down reloads the list, and scrolling near its end loads the next page. Failures are retried when back online. */
  list?: PagedList<any, any>
  /** Called after pulling down, instead of reloading the list. Resolves to false if it failed. */
  onRefresh?: () => Promise<unknown>
  enablePullDown?: boolean
  /** Replaces the usual texts in the area above the list. */
  header?: (state: HeaderState) => ReactNode
  /** For a table that is wider than the screen. */
  scrollsSideways?: boolean
  children: ReactNode
}

const Scroller = createContext<HTMLElement | null>(null)
/** Returns the scrolling element of the surrounding `PullRefreshWidget`, or null until it is mounted. */
export const useScroller = () => useContext(Scroller)

/** Loads further pages until the list fills the screen, because a shorter list can't be scrolled to load them. */
function useFill(list: PagedList<any, any> | undefined, scroller: HTMLElement | null) {
  const canLoadMore = list?.status === 'idle' && list.hasMore
  const count = list?.rows.length
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list may still be too short after a further page
  useEffect(() => {
    if (!canLoadMore || !scroller) return
    const fill = () => scroller.clientHeight > 0 && scroller.scrollHeight <= scroller.clientHeight && void list.loadMore()
    let timer: ReturnType<typeof setTimeout> | undefined
    const fillSoon = () => {
      clearTimeout(timer)
      timer = setTimeout(fill, rowsSettleMs)
    }
    const heightObserver = new MutationObserver(fillSoon)
    heightObserver.observe(scroller, { subtree: true, attributeFilter: ['style'] })
    fillSoon()
    return () => {
      clearTimeout(timer)
      heightObserver.disconnect()
    }
  }, [canLoadMore, count, list, scroller])
}

/** Scrolls its content, and lets the user pull down to refresh and pull up to load more. */
export const PullRefreshWidget = observer(function PullRefreshWidget({
  list,
  onRefresh,
  enablePullDown = true,
  header = drawHeader,
  scrollsSideways = false,
  children,
}: PullRefreshWidgetProps) {
  const [pull] = useState(() => new Pull())
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  /** True while a finger rests on the list without scrolling. Late scroll events of the interrupted fling are ignored then. */
  const isHeld = useRef(false)
  const [markRestingSoon] = useState(() => debounce((element: Element) => element.removeAttribute('data-scrolling'), restMs))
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
      markRestingSoon(currentTarget)
    }
    if (list?.status === 'idle' && scrollTop > 0 && scrollTop + clientHeight > scrollHeight - aheadOfEnd) void list.loadMore()
  }
  const onPointerDown = ({ currentTarget }: PointerEvent) => {
    isHeld.current = true
    currentTarget.removeAttribute('data-scrolling')
  }
  const release = () => {
    isHeld.current = false
  }
  useFill(list, scroller)
  useAutoLoad(list)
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
          onPointerUpCapture={release}
          onPointerCancelCapture={release}
        >
          <Scroller value={scroller}>{children}</Scroller>
          {list?.hasMore && <LoadMore list={list} canLoad={pull.canLoad} />}
        </div>
      </div>
    </div>
  )
})
