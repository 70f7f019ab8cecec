import { type MouseEvent, useRef, useState } from 'react'
import { keepFocus } from '../../core/pages/focus'

/** So soon after a tap, the next one is the second of a double tap. */
const doubleTapMs = 400

/** A browser counts the clicks of a mouse, but not the taps of a finger. */
const isSecondTap = ({ detail, nativeEvent, timeStamp }: MouseEvent, first: number) =>
  timeStamp - first < doubleTapMs && (detail > 1 || (nativeEvent as PointerEvent).pointerType === 'touch')

/**
 * Where `onTap` gives a promise, it is busy until that has ended, and further taps are left out; so is the second one of a double
 * tap, however soon that was.
 */
export function useTap(onTap?: () => unknown) {
  const isRunning = useRef(false)
  const begunAt = useRef(-doubleTapMs)
  const [isBusy, setIsBusy] = useState(false)

  const tap = async (event?: MouseEvent) => {
    if (isRunning.current || (event && isSecondTap(event, begunAt.current))) return
    const outcome = onTap?.()
    if (!(outcome instanceof Promise)) return
    const giveFocusBack = event && keepFocus(event.currentTarget)
    begunAt.current = event?.timeStamp ?? -doubleTapMs
    isRunning.current = true
    setIsBusy(true)
    try {
      await outcome
    } finally {
      isRunning.current = false
      setIsBusy(false)
      giveFocusBack?.()
    }
  }
  return { tap, isBusy }
}
