import type { PointerEvent, ReactNode } from 'react'
import lit from '../../../chat-kit/chat/messages/lit.module.css'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './Card.module.css'

interface CardProps {
  /** A tap anywhere on it. A card with buttons of its own has none. */
  onTap?: () => unknown
  /** A longer press opens the message's menu; else it does nothing. */
  hasMenu?: boolean
  className?: string
  children: ReactNode
}

const keepPress = (event: PointerEvent) => event.stopPropagation()

/** What all cards of the platform stand in. */
export function Card({ onTap, hasMenu, className = '', children }: CardProps) {
  const frame = {
    className: `${styles.card} ${lit.lit} ${className}`,
    'data-card': true,
    onPointerDown: hasMenu ? undefined : keepPress,
  }
  if (!onTap) return <div {...frame}>{children}</div>
  return (
    <TapButton {...frame} onTap={onTap}>
      {children}
    </TapButton>
  )
}
