import type { ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import { Bubble } from '../messages/Bubble'
import { KitMessageReactionShowPanel } from './KitMessageReactionShowPanel'
import { reactionsOf } from './reactions'

interface ReactionWrapperProps {
  message: Message
  children: ReactNode
}

/** What a message holds, in one bubble with the emoji that it was answered with. */
export function KitMessageReactionWrapper({ message, children }: ReactionWrapperProps) {
  if (reactionsOf(message).size === 0) return children
  return (
    <Bubble isSelf={message.isSelf}>
      {children}
      <KitMessageReactionShowPanel message={message} />
    </Bubble>
  )
}
