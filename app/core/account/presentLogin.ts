let present = new AbortController()

/**
 * Aborted once the present login has ended on this phone. Whatever goes on without a page takes it along, and goes no further
 * then: the next user gets neither its orders nor its answers. Pages do so by themselves.
 */
export const presentLogin = () => present.signal

export function endLogin() {
  const ended = present
  present = new AbortController()
  ended.abort()
}
