import { useEffect, useState } from 'react'

/** Counts down in seconds. Uses the clock, because timers stop while the phone sleeps. */
export function useCountdown(seconds: number) {
  const [endTime, setEndTime] = useState<number | null>(null)
  const [left, setLeft] = useState(0)
  useEffect(() => {
    if (endTime === null) return
    const timer = setInterval(() => {
      const secondsLeft = Math.max(0, Math.round((endTime - Date.now()) / 1000))
      setLeft(secondsLeft)
      if (secondsLeft === 0) clearInterval(timer)
    }, 1000)
    return () => clearInterval(timer)
  }, [endTime])

  const start = () => {
    setLeft(seconds)
    setEndTime(Date.now() + seconds * 1000)
  }
  return { left, isRunning: left > 0, hasEnded: endTime !== null && left === 0, start }
}
