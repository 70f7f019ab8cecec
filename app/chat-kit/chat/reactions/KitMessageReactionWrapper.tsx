import type { ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import { Bubble } from '../messages/Bubble'
import { KitMessageReactionShowPanel } from './KitMessageReactionShowPanel'
import { reactionsOf } from './reactions'

interface ReactionWrapperProps {
  message: Message
  children: ReactNode
}

/** Puts the content of a message and its reactions into one bubble. */
export function KitMessageReactionWrapper({ message, children }: ReactionWrapperProps) {
  if (reactionsOf(message).size === 0) return children
  return (
    <Bubble isSelf={message.isSelf}>
      {children}
      <KitMessageReactionShowPanel message={message} />
    </Bubble>
  )
}
