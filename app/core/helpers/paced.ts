/** Runs at once, and then no more often than every `ms`: what is asked for in between is done together, at the end of the pause. */
export function paced(run: () => void, ms: number): () => void {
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
