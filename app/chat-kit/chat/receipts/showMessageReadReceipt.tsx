import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { ChatContext, type ChatContextValue } from '../ChatContext'
import { MessageReadReceipt, type MessageReadReceiptProps } from './MessageReadReceipt'

/** Opens the lists of who has read a message to a group and who has not. */
export const showMessageReadReceipt = (chat: ChatContextValue, message: MessageReadReceiptProps) =>
  showPageOrWindow({
    name: '/messageReadReceipt',
    title: () => '消息详情',
    content: (
      <ChatContext value={chat}>
        <MessageReadReceipt {...message} />
      </ChatContext>
    ),
  })
