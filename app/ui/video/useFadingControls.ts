import { useEffect, useState } from 'react'

const shownMs = 3000

/** Hides controls a while after the last touch. If `mayFade` becomes false, they appear again and stay. */
export function useFadingControls(mayFade: boolean) {
  const [touchedAt, setTouchedAt] = useState<number | null>(() => Date.now())
  const areShown = touchedAt !== null
  useEffect(() => {
    if (!mayFade || touchedAt === null) return
    const timer = setTimeout(() => setTouchedAt(null), shownMs)
    return () => clearTimeout(timer)
  }, [mayFade, touchedAt])
  useEffect(() => {
    if (!mayFade) setTouchedAt(Date.now())
  }, [mayFade])
  return {
    areShown,
    toggle: () => setTouchedAt(areShown ? null : Date.now()),
    keep: () => areShown && setTouchedAt(Date.now()),
  }
}
