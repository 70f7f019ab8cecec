import { type RefObject, useEffect } from 'react'

/** What only flies past has not been seen. */
const dwellMs = 300

/** Tells, while it is asked for, when an element has stood on the screen. */
export function useSight(element: RefObject<HTMLElement | null>, isWanted: boolean, onSeen: () => void) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is done then stays the same
  useEffect(() => {
    if (!isWanted) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const observer = new IntersectionObserver((entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(onSeen, dwellMs)
    })
    observer.observe(element.current!)
    return () => {
      clearTimeout(timer)
      observer.disconnect()
    }
  }, [isWanted])
}
