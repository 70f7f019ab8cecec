import { type MouseEvent, useEffect, useRef } from 'react'

const waitMs = 400
const stepMs = 70

/** Handlers for a button that repeats while it is held, like a key. */
export function useAutoRepeat(onStep: () => void) {
  const latest = useRef(onStep)
  latest.current = onStep
  const timer = useRef(0)
  const end = () => clearTimeout(timer.current)
  useEffect(() => () => clearTimeout(timer.current), [])

  const step = () => latest.current()
  const repeat = () => {
    step()
    timer.current = window.setTimeout(repeat, stepMs)
  }
  return {
    onPointerDown: () => {
      end()
      step()
      timer.current = window.setTimeout(repeat, waitMs)
    },
    onPointerUp: end,
    onPointerLeave: end,
    onPointerCancel: end,
    /** For clicks without a pointer, from a keyboard or a screen reader. */
    onClick: ({ detail }: MouseEvent) => detail === 0 && step(),
  }
}
