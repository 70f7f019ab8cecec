import { useState } from 'react'
import MembersIcon from '~icons/ph/users'
import type { ChatHost } from '../../../chat-kit/chat/ChatContext'
import { useController } from '../../../core/pages/NavigatorView'
import { consultMessageBuilder, consultRowBuilder } from '../cards/consultMessages'
import { UploadList } from '../files/UploadList'
import { AppChatPage, sharedHost } from '../shared/AppChatPage'
import { TitleBarButton } from '../shared/TitleBarButton'
import { ApplicationsBar } from './applications/ApplicationsBar'
import { ConsultGroupChatController } from './ConsultGroupChatController'

const hostOf = (controller: ConsultGroupChatController): ChatHost => ({
  ...sharedHost,
  customMessageBuilder: consultMessageBuilder,
  rowBuilder: consultRowBuilder,
  onTapAvatar: (userID) => void controller.openMember(userID),
  inputTopBuilder: () => <UploadList groupID={controller.groupID} />,
})

/** A chat with a consultation group, or with an internal one, whose members can be managed from here. */
export function ConsultGroupChatPage() {
  const controller = useController(ConsultGroupChatController)
  const [host] = useState(() => hostOf(controller))
  const members = controller.hasMembersPage && (
    <TitleBarButton icon={<MembersIcon />} label="群成员" hidesLabel onTap={controller.openMembers} />
  )
  return <AppChatPage controller={controller} host={host} right={members} top={<ApplicationsBar applicants={controller.applicants} />} />
}
