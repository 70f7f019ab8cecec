import { type MouseEvent, useEffect, useRef } from 'react'

/** Nobody has read what it says so soon. */
const readMs = 700

/**
 * For what is final by one tap. A tap that comes right after it has come up is the second one on whatever has opened it, and was
 * meant for nothing that lies there.
 */
export function useFirstLook() {
  const shownAt = useRef(Number.POSITIVE_INFINITY)
  useEffect(() => {
    shownAt.current = performance.now()
  }, [])
  return { onClickCapture: (event: MouseEvent) => event.timeStamp - shownAt.current < readMs && event.stopPropagation() }
}
