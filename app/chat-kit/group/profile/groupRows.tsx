import { observer } from 'mobx-react-lite'
import { GroupAddOpt, RecvOpt } from '../../../platform/chat'
import { CardRow } from '../../../ui/forms/RowCard'
import { isWide } from '../../core/wideLayout'
import type { KitGroup } from '../../models/KitGroup'
import { showColumnMenu } from '../../widgets/showColumnMenu'
import { KitOperationItem } from '../KitOperationItem'

interface GroupRowProps {
  group: KitGroup
}

const typeNames: Record<string, string> = {
  AVChatRoom: '聊天室',
  Meeting: '会议群',
  Public: '公开群',
  Work: '工作群',
  Community: '社群',
}

export const GroupProfileType = observer(({ group }: GroupRowProps) => (
  <CardRow title="群类型" subWidget={typeNames[group.groupInfo?.groupType ?? ''] ?? '未知群'} />
))

const joinOptions = [
  { label: '禁止加群', option: GroupAddOpt.closed },
  { label: '自动审批', option: GroupAddOpt.automatic },
  { label: '管理员审批', option: GroupAddOpt.approval },
]

/** How users can join the group. Can be changed only in the wide layout. */
export const GroupProfileAddOpt = observer(({ group }: GroupRowProps) => {
  const currentOption = joinOptions.find(({ option }) => option === group.groupInfo?.groupAddOpt)
  const row = <CardRow title="加群方式" subWidget={currentOption?.label ?? '未知'} />
  if (!isWide) return row
  const items = joinOptions.map(({ label, option }) => ({ label, onClick: () => void group.setGroupAddOpt(option) }))
  return (
    <button type="button" style={{ width: '100%' }} onClick={({ clientX, clientY }) => showColumnMenu(items, { x: clientX, y: clientY })}>
      {row}
    </button>
  )
})

export const GroupMessageDisturb = observer(({ group }: GroupRowProps) => (
  <KitOperationItem
    operationName="消息免打扰"
    switchValue={group.conversation?.recvOpt !== RecvOpt.notify}
    onSwitchChange={group.setMessageDisturb}
  />
))

export const GroupPinConversation = observer(({ group }: GroupRowProps) => (
  <KitOperationItem
    operationName="置顶聊天"
    switchValue={group.conversation?.isPinned ?? false}
    onSwitchChange={group.pinnedConversation}
  />
))
