import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactElement, useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { useNextFrameValue } from '../../../core/pages/useNextFrameValue'
import { Spinner } from '../../../ui/images/Spinner'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { useChat } from '../ChatContext'
import styles from './HistoryList.module.css'
import { HistoryRow, type HistoryRowProps } from './HistoryRow'
import { JumpButton } from './JumpButton'
import { MessageAnnouncer } from './MessageAnnouncer'
import { useMessageAnchor } from './useMessageAnchor'
import { useScrollToMessage } from './useScrollToMessage'

/** Distance to the end of the loaded messages at which the next page is requested. */
const loadAheadPx = 1500
/** Up to this distance from the end, the list counts as scrolled to the end. */
const endTolerancePx = 8
const minAwayScreens = 1.6
/** The first frame of a chat draws only as many messages as fit on the screen. */
const maxOnScreen = Math.ceil(screen.height / 60)

/**
 * The messages of a chat, newest at the bottom. Messages that load or arrive do not move the visible ones. At the bottom,
 * however, the list scrolls to keep the newest message visible.
 */
export const HistoryList = observer(function HistoryList() {
  const { model } = useChat()
  const { history, jumps, readMarks, group } = model
  const isFirstFrameDrawn = useNextFrameValue(history.ids.length > 0, false)
  const ids = isFirstFrameDrawn || jumps.jumpMsgID ? history.ids : history.ids.slice(-maxOnScreen)
  const list = useRef<VirtualizerHandle>(null)
  const scroller = useRef<HTMLDivElement>(null)
  const shownIDs = useRef<string[]>([])
  const isAtEnd = useRef(true)
  const lastTop = useRef(0)
  const lastHeight = useRef(0)
  const rows = useRef(new Map<string, ReactElement<HistoryRowProps>>())
  const { seek, seekEnd } = useScrollToMessage(history, list, scroller)
  const holdMessage = useMessageAnchor(ids.indexOf(model.menuMsgId), list, scroller)

  const [firstShownID] = shownIDs.current
  const hasNewRowsAbove = firstShownID !== undefined && ids[0] !== firstShownID && ids.includes(firstShownID)
  /** Before the list has been measured, `shift` would make virtua draw no rows until the user scrolls. */
  const isMeasured = Boolean(list.current?.viewportSize)

  /** Scrolls to the end. Not by `scrollToIndex`, which would continue for a while even if the user scrolls away. */
  const scrollToEnd = useCallback(() => {
    const scrollElement = scroller.current!
    seekEnd()
    isAtEnd.current = true
    scrollElement.scrollTop = scrollElement.scrollHeight
    lastTop.current = scrollElement.scrollTop
    lastHeight.current = scrollElement.clientHeight
  }, [seekEnd])

  useLayoutEffect(() => {
    if (hasNewRowsAbove) seek()
    shownIDs.current = ids
    if (!holdMessage() && !jumps.jumpMsgID && isAtEnd.current) scrollToEnd()
  })

  /** Updates everything that depends on the scroll position, and loads further pages. */
  const handleScroll = useCallback(() => {
    const { scrollTop, scrollHeight, clientHeight } = scroller.current!
    const distanceToEnd = scrollHeight - clientHeight - scrollTop
    // When the list gets taller, the browser may reduce `scrollTop`, although the user has not scrolled.
    const hasScrolledUp = scrollTop < lastTop.current && clientHeight === lastHeight.current
    lastTop.current = scrollTop
    lastHeight.current = clientHeight
    if (distanceToEnd <= endTolerancePx) isAtEnd.current = !history.hasNewer && !jumps.jumpMsgID
    else if (hasScrolledUp) isAtEnd.current = false // if only the messages have become taller, `onResize` scrolls to the new end
    if (scrollTop < loadAheadPx) void history.loadOlder()
    if (distanceToEnd < loadAheadPx) void history.loadNewer()
    if (!isAtEnd.current) readMarks.position = distanceToEnd > minAwayScreens * window.innerHeight ? 'awayTwoScreen' : 'inTwoScreen'
    else if (!jumps.jumpMsgID) readMarks.showLatestUnread()
  }, [history, jumps, readMarks])

  useEffect(
    () =>
      reaction(
        () => jumps.jumpMsgID,
        (msgID, previousMsgID) => {
          if (previousMsgID && !msgID) handleScroll() // no scroll event calls this if the list is too short to scroll
          if (!history.ids.includes(msgID)) return
          isAtEnd.current = false
          // One frame later, because the list can scroll only to messages that are already drawn.
          requestAnimationFrame(() => seek(msgID))
        },
        { fireImmediately: true },
      ),
    [jumps, history, seek, handleScroll],
  )

  useEffect(() => model.scrollToLatestRequested.on(() => void (history.hasNewer || scrollToEnd())), [model, history, scrollToEnd])

  // The keyboard shrinks the page in one step. The newest message has to move up with the input in the same frame.
  useLayoutEffect(() => {
    const resizeObserver = new ResizeObserver(() => isAtEnd.current && scrollToEnd())
    resizeObserver.observe(scroller.current!)
    return () => resizeObserver.disconnect()
  }, [scrollToEnd])

  /** Virtua calls this for all visible rows on each scroll event. Returns unchanged rows as the same element, which React skips. */
  const renderRow = (msgID: string, index: number) => {
    const previousID = ids[index - 1]
    const cachedRow = rows.current.get(msgID)
    if (cachedRow && cachedRow.props.previousID === previousID) return cachedRow
    const row = <HistoryRow key={msgID} msgID={msgID} previousID={previousID} />
    rows.current.set(msgID, row)
    return row
  }

  return (
    <div className={styles.history}>
      <div ref={scroller} className={styles.scroller} role="log" aria-live="off" aria-label="消息记录">
        <Virtualizer
          ref={list}
          data={ids}
          shift={hasNewRowsAbove && isMeasured}
          bufferSize={600}
          onScroll={handleScroll}
          onResize={() => holdMessage() || (isAtEnd.current ? scrollToEnd() : seek())}
        >
          {renderRow}
        </Virtualizer>
      </div>
      {history.loading === 'older' && (
        <div className={styles.loading}>
          <Spinner />
        </div>
      )}
      {!history.isLoaded && !group?.isNotAMember && (
        <div className={styles.instead}>{history.hasFailed ? <TryAgain onTap={history.open} /> : <Skeleton />}</div>
      )}
      <MessageAnnouncer />
      <JumpButton />
    </div>
  )
})
