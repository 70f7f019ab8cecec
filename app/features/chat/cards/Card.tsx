import type { PointerEvent, ReactNode } from 'react'
import { useLongPress } from '../../../chat-kit/chat/menu/useLongPress'
import lit from '../../../chat-kit/chat/messages/lit.module.css'
import { TapButton } from '../../../ui/buttons/TapButton'
import styles from './Card.module.css'

interface CardProps {
  /** A tap anywhere on the card. Cards with buttons of their own have no `onTap`. */
  onTap?: () => unknown
  /** Whether a long press opens the message's menu. Otherwise it does nothing. */
  hasMenu?: boolean
  className?: string
  children: ReactNode
}

/** The frame of all cards in a chat. */
export function Card({ onTap, hasMenu, className = '', children }: CardProps) {
  const longPress = useLongPress(() => {})
  const pressWithoutMenu = {
    ...longPress,
    onPointerDown(event: PointerEvent) {
      event.stopPropagation()
      longPress.onPointerDown(event)
    },
  }
  const frame = { className: `${styles.card} ${lit.lit} ${className}`, 'data-card': true, ...(!hasMenu && pressWithoutMenu) }
  if (!onTap) return <div {...frame}>{children}</div>
  return (
    <TapButton {...frame} onTap={onTap}>
      {children}
    </TapButton>
  )
}
