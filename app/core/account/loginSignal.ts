let present = new AbortController()

/**
 * A signal that aborts when the current login ends. Work without a page has to get it at its start and stop when it aborts, so
 * that it does not affect the next user. Pages do this by themselves.
 */
export const loginSignal = () => present.signal

/** Never resolves if the login has ended, so the code after it does not run. Don't rely on that code to reset lasting state. */
export async function whileLoggedIn<T>(work: Promise<T>, login = loginSignal()): Promise<T> {
  const outcome = await work
  return login.aborted ? new Promise<never>(() => {}) : outcome
}

export function endLogin() {
  const ended = present
  present = new AbortController()
  ended.abort()
}
