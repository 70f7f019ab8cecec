import { type RefObject, useCallback, useEffect, useRef } from 'react'
import type { VirtualizerHandle } from 'virtua'
import type { History } from '../../models/History'

/**
 * After so many frames without a change, what stands around a message has its height. The list itself goes on to where it was sent
 * for 150 ms, which some phones fill with 18 frames: until then it has to be called back.
 */
const calmFrames = 30
const end = Number.MAX_SAFE_INTEGER

/**
 * Brings a message to the middle of the list. A slow phone needs a while to draw what stands around it, which moves it away:
 * until then, whatever changes the list asks to `seek` it again. The finger wins, and so does the way to the end.
 */
export function useSeek(history: History, list: RefObject<VirtualizerHandle | null>, scroller: RefObject<HTMLElement | null>) {
  const sought = useRef('')
  const frame = useRef(0)

  const seek = useCallback(
    (msgID = sought.current) => {
      const index = history.ids.indexOf(msgID)
      if (index < 0) return
      sought.current = msgID
      list.current?.scrollToIndex(index, { align: 'center' })
      cancelAnimationFrame(frame.current)
      let left = calmFrames
      const rest = () => {
        if (left-- > 0) frame.current = requestAnimationFrame(rest)
        else sought.current = ''
      }
      rest()
    },
    [history, list],
  )

  const seekEnd = useCallback(() => {
    // The list goes on to where it was sent last.
    if (sought.current) list.current?.scrollTo(end)
    sought.current = ''
  }, [list])

  useEffect(() => {
    const leave = () => {
      sought.current = ''
    }
    const ends = new AbortController()
    for (const sign of ['pointerdown', 'wheel']) scroller.current!.addEventListener(sign, leave, { signal: ends.signal, passive: true })
    return () => ends.abort()
  }, [scroller])

  return { seek, seekEnd }
}
