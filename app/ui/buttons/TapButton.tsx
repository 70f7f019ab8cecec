import { type ComponentProps, useRef, useState } from 'react'

interface TapButtonProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  onTap?: () => unknown
}

/**
 * For what is tapped but does not look like a `CustomButton`: it has no looks of its own. Where `onTap` gives a promise, the
 * button is busy until it has ended, and leaves out further taps: one tap sends one order.
 */
export function TapButton({ onTap, ...button }: TapButtonProps) {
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
  return <button type="button" {...button} aria-busy={isBusy || undefined} onClick={tap} />
}
