import { useEffect, useState } from 'react'

/** Returns a new value one frame late, so that costly updates don't delay the response to a tap. */
export function useNextFrameValue<T>(value: T, initialValue: T = value): T {
  const [shownValue, setShownValue] = useState(initialValue)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownValue(() => value)) // React renders the new value after this frame is painted
    return () => cancelAnimationFrame(frame)
  }, [value])
  return shownValue
}
