export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

/**
 * Ends what has stood still for so long. When a phone wakes up, its overdue timers run before anything that has come meanwhile is
 * heard: then the time begins anew.
 */
export function watchStandstill(ms: number, end: () => void) {
  let timer = 0
  const moved = () => {
    const dueAt = Date.now() + ms
    clearTimeout(timer)
    timer = window.setTimeout(() => (Date.now() > dueAt + 1000 ? moved() : end()), ms)
  }
  moved()
  return { moved, stop: () => clearTimeout(timer) }
}
