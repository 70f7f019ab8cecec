import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactElement, useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { useAfterPicture } from '../../../core/pages/useAfterPicture'
import { Spinner } from '../../../ui/images/Spinner'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { Waiting } from '../../../ui/lists/Waiting'
import { useChat } from '../ChatContext'
import { Heard } from './Heard'
import styles from './HistoryList.module.css'
import { HistoryRow, type HistoryRowProps } from './HistoryRow'
import { Tongue } from './Tongue'
import { useHeldMessage } from './useHeldMessage'
import { useSeek } from './useSeek'

/** Further pages are fetched this long before the user gets there. */
const aheadPx = 1500
/** Closer to the end than this is at the end. */
const endPx = 8
const awayScreens = 1.6
/** The first picture of a chat has no more than it can show. */
const mostOnScreen = Math.ceil(screen.height / 60)

/**
 * The messages of a chat, newest at the bottom. What is being read stays where it is, whatever comes in above and below;
 * at the bottom, the newest message stays in sight.
 */
export const HistoryList = observer(function HistoryList() {
  const { model } = useChat()
  const { history, jumps, readMarks, group } = model
  const isInSight = useAfterPicture(history.ids.length > 0, false)
  const ids = isInSight || jumps.jumpMsgID ? history.ids : history.ids.slice(-mostOnScreen)
  const list = useRef<VirtualizerHandle>(null)
  const scroller = useRef<HTMLDivElement>(null)
  const shown = useRef<string[]>([])
  const isAtEnd = useRef(true)
  const lastTop = useRef(0)
  const lastHeight = useRef(0)
  const rows = useRef(new Map<string, ReactElement<HistoryRowProps>>())
  const { seek, seekEnd } = useSeek(history, list, scroller)
  const holdMessage = useHeldMessage(ids.indexOf(model.menuMsgId), list, scroller)

  const [first] = shown.current
  const isGrownAbove = first !== undefined && ids[0] !== first && ids.includes(first)
  /** A list that is to keep a row in its place before it has been measured would draw none until somebody scrolls. */
  const isMeasured = Boolean(list.current?.viewportSize)

  /** Until the user scrolls away from there. `scrollToIndex` would go on for a while against the finger. */
  const holdEnd = useCallback(() => {
    const frame = scroller.current!
    seekEnd()
    isAtEnd.current = true
    frame.scrollTop = frame.scrollHeight
    lastTop.current = frame.scrollTop
    lastHeight.current = frame.clientHeight
  }, [seekEnd])

  useLayoutEffect(() => {
    if (isGrownAbove) seek()
    shown.current = ids
    if (!holdMessage() && !jumps.jumpMsgID && isAtEnd.current) holdEnd()
  })

  /** Notes where the list stands. */
  const follow = useCallback(() => {
    const { scrollTop, scrollHeight, clientHeight } = scroller.current!
    const toEnd = scrollHeight - clientHeight - scrollTop
    // A list that has just grown taller moves up by itself.
    const isMovedUp = scrollTop < lastTop.current && clientHeight === lastHeight.current
    lastTop.current = scrollTop
    lastHeight.current = clientHeight
    if (toEnd <= endPx) isAtEnd.current = !history.hasNewer && !jumps.jumpMsgID
    else if (isMovedUp) isAtEnd.current = false // else the messages have only grown
    if (scrollTop < aheadPx) void history.loadOlder()
    if (toEnd < aheadPx) void history.loadNewer()
    if (!isAtEnd.current) readMarks.position = toEnd > awayScreens * window.innerHeight ? 'awayTwoScreen' : 'inTwoScreen'
    else if (!jumps.jumpMsgID) readMarks.showLatestUnread()
  }, [history, jumps, readMarks])

  useEffect(
    () =>
      reaction(
        () => jumps.jumpMsgID,
        (msgID, before) => {
          if (before && !msgID) follow() // a list that is all in sight has not scrolled
          if (!history.ids.includes(msgID)) return
          isAtEnd.current = false
          // What the jump has loaded is drawn by then.
          requestAnimationFrame(() => seek(msgID))
        },
        { fireImmediately: true },
      ),
    [jumps, history, seek, follow],
  )

  useEffect(() => model.latestWanted.on(() => void (history.hasNewer || holdEnd())), [model, history, holdEnd])

  // The keyboard takes its room in one step: the newest message moves with the input, in the same frame.
  useLayoutEffect(() => {
    const follower = new ResizeObserver(() => isAtEnd.current && holdEnd())
    follower.observe(scroller.current!)
    return () => follower.disconnect()
  }, [holdEnd])

  /** The list asks for all of them at each step of a scroll, and passes over those that are still the same. */
  const rowOf = (msgID: string, index: number) => {
    const previousID = ids[index - 1]
    const drawn = rows.current.get(msgID)
    if (drawn && drawn.props.previousID === previousID) return drawn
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
          shift={isGrownAbove && isMeasured}
          bufferSize={600}
          onScroll={follow}
          onResize={() => holdMessage() || (isAtEnd.current ? holdEnd() : seek())}
        >
          {rowOf}
        </Virtualizer>
      </div>
      {history.loading === 'older' && (
        <div className={styles.loading}>
          <Spinner />
        </div>
      )}
      {!history.isLoaded && !group?.isNotAMember && (
        <div className={styles.instead}>{history.hasFailed ? <TryAgain onTap={history.open} /> : <Waiting />}</div>
      )}
      <Heard />
      <Tongue />
    </div>
  )
})
