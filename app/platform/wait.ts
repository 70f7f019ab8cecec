export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

/** Left in any case to hear what has come while the phone slept. */
const lastMs = 500

/**
 * Ends what has stood still for so long. When a phone wakes up, its overdue timers run before anything that has come meanwhile is
 * heard: then the time begins anew.
 */
export function watchStandstill(ms: number, end: () => void) {
  let timer = 0
  const after = (restMs: number, next: () => void) => {
    const dueAt = Date.now() + restMs
    clearTimeout(timer)
    timer = window.setTimeout(() => (Date.now() > dueAt + 1000 ? moved() : next()), restMs)
  }
  const moved = () => after(ms - lastMs, () => after(lastMs, end))
  moved()
  return { moved, stop: () => clearTimeout(timer) }
}
