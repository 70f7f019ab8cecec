import { type RefObject, useEffect } from 'react'

/** How long an element has to be visible to count as seen. Otherwise fast scrolling would mark all messages as seen. */
const minVisibleMs = 300

/** Calls `onVisible` once the element has been visible for a moment. Observes it only while `isEnabled` is true. */
export function useOnVisible(element: RefObject<HTMLElement | null>, isEnabled: boolean, onVisible: () => void) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: `onVisible` always does the same
  useEffect(() => {
    if (!isEnabled) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const observer = new IntersectionObserver((entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(onVisible, minVisibleMs)
    })
    observer.observe(element.current!)
    return () => {
      clearTimeout(timer)
      observer.disconnect()
    }
  }, [isEnabled])
}
