import { showPageOrWindow } from '../../../widgets/showPageOrWindow'
import { ChatContext, type ChatContextValue } from '../../ChatContext'
import { MergerMessageScreen } from './MergerMessageScreen'

export const showMergedMessages = (chat: ChatContextValue, msgID: string) =>
  showPageOrWindow({
    name: '/mergedMessages',
    title: () => '聊天记录',
    content: (
      <ChatContext value={chat}>
        <MergerMessageScreen msgID={msgID} />
      </ChatContext>
    ),
    hasLightBar: true,
    size: { width: '70vw', height: '70vh' },
  })
