import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { type Chat, ChatContext } from '../ChatContext'
import { MessageReadReceipt, type MessageReadReceiptProps } from './MessageReadReceipt'

/** Opens the lists of who has read a message to a group and who has not. */
export const showMessageReadReceipt = (chat: Chat, message: MessageReadReceiptProps) =>
  showPageOrWindow({
    name: '/messageReadReceipt',
    title: () => '消息详情',
    content: (
      <ChatContext value={chat}>
        <MessageReadReceipt {...message} />
      </ChatContext>
    ),
  })
