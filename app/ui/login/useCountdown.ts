import { useEffect, useState } from 'react'

/** Counts down in seconds. Uses the clock, because timers stop while the phone sleeps. */
export function useCountdown(seconds: number) {
  const [end, setEnd] = useState<number | null>(null)
  const [left, setLeft] = useState(0)
  useEffect(() => {
    if (end === null) return
    const timer = setInterval(() => {
      const rest = Math.max(0, Math.round((end - Date.now()) / 1000))
      setLeft(rest)
      if (rest === 0) clearInterval(timer)
    }, 1000)
    return () => clearInterval(timer)
  }, [end])

  const start = () => {
    setLeft(seconds)
    setEnd(Date.now() + seconds * 1000)
  }
  return { left, isRunning: left > 0, hasEnded: end !== null && left === 0, start }
}
