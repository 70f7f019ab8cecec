import { navigator } from '../../../core/navigator'
import { isWide } from '../../core/screenForm'
import { showPopupWindow } from '../../widgets/showPopupWindow'
import { type Chat, ChatContext } from '../ChatContext'
import { MessageReadReceipt, MessageReadReceiptPage, type MessageReadReceiptProps } from './MessageReadReceipt'

/** Tells who has read a message to a group, and who has not. */
export function showMessageReadReceipt(chat: Chat, message: MessageReadReceiptProps) {
  if (!isWide)
    return navigator.show(
      <ChatContext value={chat}>
        <MessageReadReceiptPage {...message} />
      </ChatContext>,
      { name: '/messageReadReceipt' },
    )
  return showPopupWindow(
    () => (
      <ChatContext value={chat}>
        <MessageReadReceipt {...message} />
      </ChatContext>
    ),
    { title: '消息详情', width: '50vw', height: '80vh' },
  )
}
