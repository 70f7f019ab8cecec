import { PersonRow } from '../../../../chat-kit/widgets/PersonRow'
import { ConversationType } from '../../../../platform/chat'
import type { AllGroupChatRecords } from '../../../../records/chatLists'

interface GroupRowProps {
  group: AllGroupChatRecords
  onTap: () => unknown
}

export const GroupRow = ({ group: { avatar, groupName }, onTap }: GroupRowProps) => (
  <PersonRow faceUrl={avatar} type={ConversationType.group} name={groupName} onTap={onTap} />
)
