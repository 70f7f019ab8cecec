import { Component, type ReactNode } from 'react'
import { report } from '../../../core/errorReports'
import type { Message } from '../../../platform/chat'
import { Bubble } from './Bubble'
import { DefaultMessageRow } from './DefaultMessageRow'

interface MessageBoundaryProps {
  message: Message
  children: ReactNode
}

/** A message that can't be drawn, because a peer's app has filled it with something odd, leaves the others alone. */
export class MessageBoundary extends Component<MessageBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidCatch(error: unknown) {
    report(error)
  }

  override render() {
    const { message, children } = this.props
    if (!this.state.failed) return children
    return (
      <DefaultMessageRow message={message}>
        <Bubble isSelf={message.isSelf}>[未知消息]</Bubble>
      </DefaultMessageRow>
    )
  }
}
