import { type MouseEvent, useRef, useState } from 'react'
import { keepFocus } from '../../core/pages/focus'

/** Longest time between the two taps of a double tap. */
const doubleTapMs = 400

/** For a finger, only the time decides, because `detail` counts the clicks of a mouse, but not the taps of a finger. */
const isSecondTap = ({ detail, nativeEvent, timeStamp }: MouseEvent, firstTapAt: number) =>
  timeStamp - firstTapAt < doubleTapMs && (detail > 1 || (nativeEvent as PointerEvent).pointerType === 'touch')

/** If `onTap` returns a promise, ignores taps until it settles, and the second tap of a double tap even after that. */
export function useTap(onTap?: () => unknown) {
  const isRunning = useRef(false)
  const firstTapAt = useRef(-doubleTapMs)
  const [isBusy, setIsBusy] = useState(false)

  const tap = async (event?: MouseEvent) => {
    if (isRunning.current || (event && isSecondTap(event, firstTapAt.current))) return
    const outcome = onTap?.()
    if (!(outcome instanceof Promise)) return
    const restoreFocus = event && keepFocus(event.currentTarget)
    firstTapAt.current = event?.timeStamp ?? -doubleTapMs
    isRunning.current = true
    setIsBusy(true)
    try {
      await outcome
    } finally {
      isRunning.current = false
      setIsBusy(false)
      restoreFocus?.()
    }
  }
  return { tap, isBusy }
}
