export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

/** Grace period after waking up, for events that arrived while the device slept. */
const graceMs = 500

/**
 * Calls `end` after `ms` without a call of `reportProgress`. When a device wakes up, overdue timers run before events that
 * arrived meanwhile, so the time then starts again.
 */
export function startIdleTimeout(ms: number, end: () => void) {
  let timer = 0
  const schedule = (restMs: number, onDue: () => void) => {
    const dueAt = Date.now() + restMs
    clearTimeout(timer)
    timer = window.setTimeout(() => (Date.now() > dueAt + 1000 ? reportProgress() : onDue()), restMs)
  }
  const reportProgress = () => schedule(ms - graceMs, () => schedule(graceMs, end))
  reportProgress()
  return { reportProgress, stop: () => clearTimeout(timer) }
}
