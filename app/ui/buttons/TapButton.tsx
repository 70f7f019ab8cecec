import type { ComponentProps } from 'react'
import { useTap } from './useTap'

interface TapButtonProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  onTap?: () => unknown
}

/**
 * A button without styles, for anything that does not look like a `CustomButton`. If `onTap` returns a promise, the button is
 * busy and ignores taps until it settles, so that one tap sends only one request.
 */
export function TapButton({ onTap, ...button }: TapButtonProps) {
  const { tap, isBusy } = useTap(onTap)
  return <button type="button" {...button} aria-busy={isBusy || undefined} onClick={tap} />
}
