/**
 * Throttles `run`: calls it at once, and then at most every `ms`. Calls in between are combined into one at the end of the
 * interval.
 */
export function throttle(run: () => void, ms: number): () => void {
  let isPausing = false
  let hasPendingCall = false
  const start = () => {
    isPausing = true
    hasPendingCall = false
    setTimeout(() => {
      isPausing = false
      if (hasPendingCall) start()
    }, ms)
    run()
  }
  return () => {
    hasPendingCall = true
    if (!isPausing) start()
  }
}
