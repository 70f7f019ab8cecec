/**
 * Throttles `run`: calls it at once, and then at most every `ms`. Calls in between are combined into one at the end of the
 * interval.
 */
export function throttle(run: () => void, ms: number): () => void {
  let isPausing = false
  let isWanted = false
  const start = () => {
    isPausing = true
    isWanted = false
    setTimeout(() => {
      isPausing = false
      if (isWanted) start()
    }, ms)
    run()
  }
  return () => {
    isWanted = true
    if (!isPausing) start()
  }
}
