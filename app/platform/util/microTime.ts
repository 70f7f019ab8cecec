let lastTime = 0

/** Microseconds since 1970, never the same twice. */
export function microTime(): number {
  lastTime = Math.max(Date.now() * 1000, lastTime + 1)
  return lastTime
}
