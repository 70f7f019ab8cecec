import { type RefObject, useEffect } from 'react'

/** How long an element has to be visible to count as seen. Otherwise fast scrolling would mark everything. */
const dwellMs = 300

/** Calls `onSeen` once the element has been visible for a moment. Observes it only while `isWanted` is true. */
export function useOnSeen(element: RefObject<HTMLElement | null>, isWanted: boolean, onSeen: () => void) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: `onSeen` always does the same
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
