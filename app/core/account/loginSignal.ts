let currentLogin = new AbortController()

/**
 * A signal that aborts when the current login ends. Work that belongs to no page has to get the signal when it starts, and
 * to stop when the signal aborts. Otherwise, it would affect the next user. Requests of pages stop by themselves.
 */
export const loginSignal = () => currentLogin.signal

/**
 * Settles like `work`, but never if the login has ended, so that the code after the `await` does not run. Rejecting instead would
 * let a `catch` show the next user a failure.
 */
export async function whileLoggedIn<T>(work: Promise<T>, login = loginSignal()): Promise<T> {
  await Promise.allSettled([work])
  return login.aborted ? new Promise<never>(() => {}) : work
}

export function endLogin() {
  const endedLogin = currentLogin
  currentLogin = new AbortController()
  endedLogin.abort()
}
