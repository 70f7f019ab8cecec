import { BasePage } from '../../../../core/BasePage'
import { navigator } from '../../../../core/navigator'
import { isWide } from '../../../core/screenForm'
import { showPopupWindow } from '../../../widgets/showPopupWindow'
import { type Chat, ChatContext } from '../../ChatContext'
import { MergerMessageScreen } from './MergerMessageScreen'

const title = '聊天记录'

/** Opens the messages that a merged one holds. */
export function showMergedMessages(chat: Chat, msgID: string) {
  const messages = (
    <ChatContext value={chat}>
      <MergerMessageScreen msgID={msgID} />
    </ChatContext>
  )
  if (isWide) return void showPopupWindow(() => messages, { title, width: '70vw', height: '70vh' })
  navigator.show(
    <BasePage title={title} background="white" barBackground="#f2f3f5" barColor="black">
      {messages}
    </BasePage>,
    { name: '/mergedMessages' },
  )
}
