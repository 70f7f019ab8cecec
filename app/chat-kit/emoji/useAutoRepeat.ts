import { type MouseEvent, useEffect, useRef } from 'react'

const firstDelayMs = 400
const repeatDelayMs = 70

/** Handlers for a button that repeats while it is held, like a key. */
export function useAutoRepeat(onStep: () => void) {
  const latestOnStep = useRef(onStep)
  latestOnStep.current = onStep
  const timer = useRef(0)
  const stopRepeating = () => clearTimeout(timer.current)
  useEffect(() => () => clearTimeout(timer.current), [])

  const step = () => latestOnStep.current()
  const repeat = () => {
    step()
    timer.current = window.setTimeout(repeat, repeatDelayMs)
  }
  return {
    onPointerDown: () => {
      stopRepeating()
      step()
      timer.current = window.setTimeout(repeat, firstDelayMs)
    },
    onPointerUp: stopRepeating,
    onPointerLeave: stopRepeating,
    onPointerCancel: stopRepeating,
    /** For clicks without a pointer, from a keyboard or a screen reader. */
    onClick: ({ detail }: MouseEvent) => detail === 0 && step(),
  }
}
