import { Avatar } from '../../../../chat-kit/widgets/Avatar'
import { ConversationType } from '../../../../platform/chat'
import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { TapButton } from '../../../../ui/buttons/TapButton'
import styles from './GroupRow.module.css'

interface GroupRowProps {
  group: AllGroupChatRecords
  onTap: () => unknown
}

export const GroupRow = ({ group: { avatar, groupName }, onTap }: GroupRowProps) => (
  <TapButton className={styles.row} onTap={onTap}>
    <Avatar faceUrl={avatar} type={ConversationType.group} size={44} />
    <span className={styles.name}>{groupName}</span>
  </TapButton>
)
