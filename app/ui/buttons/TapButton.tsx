import type { ComponentProps } from 'react'
import { useTap } from './useTap'

interface TapButtonProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  onTap?: () => unknown
}

/**
 * For what is tapped but does not look like a `CustomButton`: it has no looks of its own. Where `onTap` gives a promise, the
 * button is busy until it has ended, and leaves out further taps: one tap sends one order.
 */
export function TapButton({ onTap, ...button }: TapButtonProps) {
  const { tap, isBusy } = useTap(onTap)
  return <button type="button" {...button} aria-busy={isBusy || undefined} onClick={tap} />
}
