import { type RefObject, useCallback, useEffect, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'
import type { History } from '../../models/History'

/**
 * `targetID` is cleared after this many frames without a change of the list. Until then, `seekEnd` can stop virtua, which scrolls to
 * the message for up to 150 ms after a change (18 frames at 120 Hz).
 */
const settledFrames = 30
const endOffset = Number.MAX_SAFE_INTEGER

/**
 * `seek(msgID)` scrolls a message to the middle of the list. Rows that are drawn later can move the message away, so call `seek()`
 * after each change of the list. `seek()` has no effect once the list has stopped changing, the user has touched the list, or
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
