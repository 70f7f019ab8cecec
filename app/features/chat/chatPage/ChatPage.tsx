import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import MoreIcon from '~icons/ph/dots-three-bold'
import EvidenceIcon from '~icons/ph/shield-check'
import MembersIcon from '~icons/ph/users'
import { useController } from '../../../core/pages/NavigatorView'
import { AppChatPage } from '../shared/AppChatPage'
import { TitleBarButton } from '../shared/TitleBarButton'
import { ChatController } from './ChatController'
import { createChatHost } from './createChatHost'
import { TopStrips } from './TopStrips'

/** A chat with a person, or with a group that has a service team. */
export const ChatPage = observer(function ChatPage() {
  const controller = useController(ChatController)
  const [host] = useState(() => createChatHost(controller))
  const right = controller.isSingle ? (
    <TitleBarButton icon={<MoreIcon />} label="查找聊天记录" hidesLabel onTap={controller.openRecords} />
  ) : (
    <>
      <TitleBarButton icon={<EvidenceIcon />} label="证据库" onTap={controller.openEvidence} />
      <TitleBarButton icon={<MembersIcon />} label="群成员" onTap={controller.openMembers} />
    </>
  )
  return <AppChatPage controller={controller} host={host} right={right} top={<TopStrips controller={controller} />} />
})
