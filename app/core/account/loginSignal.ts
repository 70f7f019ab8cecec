let present = new AbortController()

/**
 * A signal that aborts when the current login ends. Work without a page has to get it at its start and stop when it aborts, so
 * that it does not affect the next user. Pages do this by themselves.
 */
export const loginSignal = () => present.signal

/**
 * Never settles if the login has ended, so the code after it does not run. It does not reject, because a `catch` would show the
 * next user a failure.
 */
export async function whileLoggedIn<T>(work: Promise<T>, login = loginSignal()): Promise<T> {
  await Promise.allSettled([work])
  return login.aborted ? new Promise<never>(() => {}) : work
}

export function endLogin() {
  const ended = present
  present = new AbortController()
  ended.abort()
}
