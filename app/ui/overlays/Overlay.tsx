import { observer } from 'mobx-react-lite'
import { type HTMLAttributes, type ReactNode, useLayoutEffect, useRef } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { isComposingKey } from '../fields/isComposingKey'
import styles from './Overlay.module.css'

/**
 * How a user can close a dialog or a sheet without its buttons. `free`: with the back key or a tap beside it. `guarded`: with the
 * back key, which is Escape on a keyboard. `locked`: not at all. `anywhere`: with a tap anywhere but on a control.
 */
export type ClosingMode = 'free' | 'guarded' | 'locked' | 'anywhere'

export interface OverlayOptions {
  closing?: ClosingMode
  /** Accessible name. */
  label?: string
  /** For actions that can't be undone. Ignores taps until the user can have read the text. */
  isDangerous?: boolean
}

interface OverlayProps extends OverlayOptions {
  closing: ClosingMode
  /** Class of the background, which positions the card. */
  className?: string
  /** The card slides in from an edge, and stays opaque while the background fades. */
  slides?: boolean
  card: HTMLAttributes<HTMLDivElement>
  onLeave: () => void
  /** Runs in an `observer`, so it may read observable data. */
  content: () => ReactNode
}

/** In pixels. A mouse that moves further before it is released is selecting text. */
const maxTapDistance = 8

/** A card over the dimmed screen that closes according to `closing`. */
export const Overlay = observer(function Overlay(props: OverlayProps) {
  const { closing, label, isDangerous, className = '', slides, card, onLeave, content } = props
  const route = useRoute()
  const cardRef = useRef<HTMLDivElement>(null)
  const pressPointRef = useRef<{ clientX: number; clientY: number } | null>(null)
  useLayoutEffect(() => {
    if (closing === 'locked' || closing === 'anywhere') route.onBack = () => {}
    if (!cardRef.current!.contains(document.activeElement)) cardRef.current!.focus({ preventScroll: true })
  }, [route, closing])
  useLayoutEffect(() => {
    // If the focused element was removed, the card takes the focus, so that it receives Escape.
    if (document.activeElement === document.body) cardRef.current!.focus({ preventScroll: true })
  })
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same
    <div
      className={slides ? `${className} ${styles.slides}` : className}
      data-slides={slides}
      data-dangerous={isDangerous || undefined}
      data-leaving={navigator.leaving.includes(route) || undefined}
      onKeyDown={({ key, nativeEvent }) => {
        const canLeave = closing === 'free' || closing === 'guarded'
        if (key === 'Escape' && canLeave && !isComposingKey(nativeEvent)) (route.onBack ?? onLeave)()
      }}
      onPointerDown={(event) => {
        pressPointRef.current = event
      }}
      onClick={({ target, currentTarget, clientX, clientY }) => {
        const pressPoint = pressPointRef.current
        pressPointRef.current = null
        if (pressPoint && Math.hypot(clientX - pressPoint.clientX, clientY - pressPoint.clientY) > maxTapDistance) return
        const isOutsideCard = target === currentTarget
        const isControl = (target as Element).closest('button, a, input, textarea')
        if ((closing === 'free' && isOutsideCard) || (closing === 'anywhere' && !isControl)) onLeave()
      }}
    >
      <div {...card} ref={cardRef} role="dialog" aria-modal="true" aria-label={label} tabIndex={-1}>
        {content()}
      </div>
    </div>
  )
})
