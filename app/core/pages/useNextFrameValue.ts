import { useEffect, useState } from 'react'

/** Returns a new value one frame late, so that costly updates don't delay the response to a tap. */
export function useNextFrameValue<T>(value: T, before: T = value): T {
  const [shown, setShown] = useState(before)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShown(() => value)) // React renders it after this frame is painted
    return () => cancelAnimationFrame(frame)
  }, [value])
  return shown
}
