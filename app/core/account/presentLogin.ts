let present = new AbortController()

/**
 * Aborted once the present login has ended on this phone. Whatever goes on without a page takes it along, and goes no further
 * then: the next user gets neither its orders nor its answers. Pages do so by themselves.
 */
export const presentLogin = () => present.signal

/** Whoever waits for this goes no further once the login has ended: no state that outlives it may depend on that. */
export async function whileLoggedIn<T>(work: Promise<T>, login = presentLogin()): Promise<T> {
  const outcome = await work
  return login.aborted ? new Promise<never>(() => {}) : outcome
}

export function endLogin() {
  const ended = present
  present = new AbortController()
  ended.abort()
}
