import { useEffect, useState } from 'react'

/** A value one picture later, and until then what it was before: what can wait keeps no tap from being answered. */
export function useAfterPicture<T>(value: T, before: T = value): T {
  const [shown, setShown] = useState(before)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShown(() => value)) // React draws that behind this picture, in one go
    return () => cancelAnimationFrame(frame)
  }, [value])
  return shown
}
