import { useRef, useState } from 'react'

/** Where `onTap` gives a promise, it is busy until that has ended, and further taps are left out. */
export function useTap(onTap?: () => unknown) {
  const isRunning = useRef(false)
  const [isBusy, setIsBusy] = useState(false)

  const tap = async () => {
    if (isRunning.current) return
    const outcome = onTap?.()
    if (!(outcome instanceof Promise)) return
    isRunning.current = true
    setIsBusy(true)
    try {
      await outcome
    } finally {
      isRunning.current = false
      setIsBusy(false)
    }
  }
  return { tap, isBusy }
}
