import ArrowIcon from '~icons/ph/caret-right'
import { Avatar } from '../../../../chat-kit/widgets/Avatar'
import { ConversationType } from '../../../../platform/chat'
import type { ChatPrivateGroupInfoElem } from '../../../../records/messageCards'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { groupConversation } from '../../shared/groupConversation'
import { Card } from '../Card'
import { enterGroup } from './enterGroup'
import styles from './GroupCard.module.css'

/** Links to a group: the one that a private chat was started from, or a recommended one. */
export function GroupCard(card: ChatPrivateGroupInfoElem) {
  const { type, groupName, groupAvatar } = card
  const conversation = groupConversation({ ...card, avatar: groupAvatar })
  return (
    <Card hasMenu className={styles.card}>
      <span className={styles.head}>
        {type === 0 ? '由此群聊发起私聊' : '群聊卡片'}
        {conversation && (
          <TapButton className={styles.link} onTap={() => enterGroup(conversation)}>
            进入群聊
            <ArrowIcon />
          </TapButton>
        )}
      </span>
      <span className={styles.group}>
        <Avatar faceUrl={groupAvatar} type={ConversationType.group} size={32} />
        <span className={styles.name}>{groupName}</span>
      </span>
    </Card>
  )
}
