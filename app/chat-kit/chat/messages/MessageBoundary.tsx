import type { ReactNode } from 'react'
import { ErrorBoundary } from '../../../core/pages/ErrorBoundary'
import type { Message } from '../../../platform/chat'
import { Bubble } from './Bubble'
import { DefaultMessageRow } from './DefaultMessageRow'

interface MessageBoundaryProps {
  message: Message
  children: ReactNode
}

/** Shows a placeholder for a message that can't be drawn, such as one with invalid data. The other messages still work. */
export function MessageBoundary({ message, children }: MessageBoundaryProps) {
  const renderPlaceholder = () => (
    <DefaultMessageRow message={message}>
      <Bubble isSelf={message.isSelf}>[未知消息]</Bubble>
    </DefaultMessageRow>
  )
  return <ErrorBoundary renderFallback={renderPlaceholder}>{children}</ErrorBoundary>
}
