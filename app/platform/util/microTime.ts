let last = 0

/** Microseconds since 1970, never the same twice. */
export function microTime(): number {
  last = Math.max(Date.now() * 1000, last + 1)
  return last
}
