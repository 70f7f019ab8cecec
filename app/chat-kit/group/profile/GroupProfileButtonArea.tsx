import { observer } from 'mobx-react-lite'
import { Role } from '../../../platform/chat'
import { TapButton } from '../../../ui/buttons/TapButton'
import { isWide } from '../../core/wideLayout'
import { conversations } from '../../models/KitConversationViewModel'
import { askToConfirm } from '../../widgets/askToConfirm'
import type { GroupPageProps } from '../GroupHost'
import { showSelectNewGroupOwner } from '../members/showSelectNewGroupOwner'
import styles from './GroupProfileButtonArea.module.css'

/** Buttons that clear the messages, transfer the group, leave it or dismiss it. */
export const GroupProfileButtonArea = observer(function GroupProfileButtonArea({ group, host }: GroupPageProps) {
  const { groupInfo, conversation } = group
  const isOwner = groupInfo?.role === Role.owner
  const isWork = groupInfo?.groupType === 'Work'

  const clearHistory = async () => {
    if (conversation && (await askToConfirm('', '清空聊天记录'))) await conversations.clearHistoryMessage(conversation)
  }
  const forgetConversation = () => conversation && conversations.deleteConversation(conversation.conversationID)
  const quit = async () => {
    if ((await askToConfirm('退出后不会接收到此群聊消息')) && (await group.quitGroup())) await forgetConversation()
  }
  const dismiss = async () => {
    if (!(await askToConfirm('解散后不会接收到此群聊消息')) || !(await group.dismissGroup())) return
    host.onDismissGroup?.()
    await forgetConversation()
  }
  const operations = [
    { label: '清空消息', isShown: true, run: clearHistory },
    { label: '转让群主', isShown: isOwner && (isWide || host.canTransferOwner), run: () => showSelectNewGroupOwner({ group, host }) },
    { label: '退出群组', isShown: !isOwner || isWork, run: quit },
    { label: '解散群组', isShown: isOwner && !isWork && (isWide || host.canDismissGroup), run: dismiss },
  ]
  return (
    <div className={isWide ? styles.wide : styles.area}>
      {operations.map(
        ({ label, isShown, run }) =>
          isShown && (
            <TapButton key={label} onTap={run}>
              {label}
            </TapButton>
          ),
      )}
    </div>
  )
})
