import { observer } from 'mobx-react-lite'
import { ElemType, type Message, MessageStatus } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import { KitMessageReactionWrapper } from '../reactions/KitMessageReactionWrapper'
import { DefaultMessageRow } from './DefaultMessageRow'
import { MessageElement } from './MessageElement'
import { RevokedNotice } from './RevokedNotice'
import { Translation } from './text/Translation'

/** A row of the history: a message, a group tip, or the notice of a revoked message. */
export const MessageRow = observer(function MessageRow({ message }: { message: Message }) {
  const { host } = useChat()
  if (message.elemType === ElemType.groupTips) return host.groupTipsBuilder?.(message) ?? <MessageElement message={message} />
  if (message.status === MessageStatus.revoked) return <RevokedNotice message={message} />
  const content = (
    <>
      <KitMessageReactionWrapper message={message}>
        <MessageElement message={message} />
      </KitMessageReactionWrapper>
      <Translation message={message} />
    </>
  )
  return host.rowBuilder?.(message, content) ?? <DefaultMessageRow message={message}>{content}</DefaultMessageRow>
})
