import { type MouseEvent, useEffect, useRef } from 'react'

const waitMs = 400
const stepMs = 70

/** A key that goes on while it is held down, like those of a keyboard. */
export function useHeldKey(onStep: () => void) {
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
    /** Without a finger or a mouse: from a keyboard, or by those who can't see it. */
    onClick: ({ detail }: MouseEvent) => detail === 0 && step(),
  }
}
