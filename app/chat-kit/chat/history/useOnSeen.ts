import { type RefObject, useEffect } from 'react'

/** How long an element has to be visible to count as seen. Otherwise fast scrolling would mark everything. */
const minVisibleMs = 300

/** Calls `onSeen` once the element has been visible for a moment. Observes it only while `isEnabled` is true. */
export function useOnSeen(element: RefObject<HTMLElement | null>, isEnabled: boolean, onSeen: () => void) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: `onSeen` always does the same
  useEffect(() => {
    if (!isEnabled) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const observer = new IntersectionObserver((entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(onSeen, minVisibleMs)
    })
    observer.observe(element.current!)
    return () => {
      clearTimeout(timer)
      observer.disconnect()
    }
  }, [isEnabled])
}
