import { type RefObject, useCallback, useEffect, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'
import type { History } from '../../models/History'

/**
 * After this many frames without a change of the list, the rows around the message count as settled, and `targetID` is cleared.
 * That must not happen while virtua still scrolls to the message, because `seekEnd` could no longer stop it. Virtua does so for up
 * to 150 ms after a change, which is 18 frames at 120 Hz.
 */
const settledFrames = 30
const endOffset = Number.MAX_SAFE_INTEGER

/**
 * `seek` scrolls a message to the middle of the list. Rows that are drawn later move the message away. So call `seek` without an
 * id after each change of the list. Such calls have no effect once the rows have settled, the user has touched the list, or
 * `seekEnd` was called.
 */
export function useScrollToMessage(history: History, list: RefObject<VirtualizerHandle | null>, scroller: RefObject<HTMLElement | null>) {
  const targetID = useRef('')
  const frame = useRef(0)

  const seek = useCallback(
    (msgID = targetID.current) => {
      const index = history.ids.indexOf(msgID)
      if (index < 0) return
      targetID.current = msgID
      list.current?.scrollToIndex(index, { align: 'center' })
      cancelAnimationFrame(frame.current)
      let framesLeft = settledFrames
      const countDown = () => {
        if (framesLeft-- > 0) frame.current = requestAnimationFrame(countDown)
        else targetID.current = ''
      }
      countDown()
    },
    [history, list],
  )

  const seekEnd = useCallback(() => {
    // Virtua may still be scrolling to the message. Only a new target stops that.
    if (targetID.current) list.current?.scrollTo(endOffset)
    targetID.current = ''
  }, [list])

  useEffect(() => {
    const cancel = () => {
      targetID.current = ''
    }
    const listeners = new AbortController()
    for (const event of ['pointerdown', 'wheel'])
      scroller.current!.addEventListener(event, cancel, { signal: listeners.signal, passive: true })
    return () => listeners.abort()
  }, [scroller])

  return { seek, seekEnd }
}
