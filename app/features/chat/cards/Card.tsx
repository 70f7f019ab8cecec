import type { PointerEvent, ReactNode } from 'react'
import { useLongPress } from '../../../chat-kit/chat/menu/useLongPress'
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

/** What all cards of the platform stand in. */
export function Card({ onTap, hasMenu, className = '', children }: CardProps) {
  const press = useLongPress(() => {})
  const keptPress = {
    ...press,
    onPointerDown(event: PointerEvent) {
      event.stopPropagation()
      press.onPointerDown(event)
    },
  }
  const frame = { className: `${styles.card} ${lit.lit} ${className}`, 'data-card': true, ...(!hasMenu && keptPress) }
  if (!onTap) return <div {...frame}>{children}</div>
  return (
    <TapButton {...frame} onTap={onTap}>
      {children}
    </TapButton>
  )
}
