import { observer } from 'mobx-react-lite'
import SendingIcon from '~icons/ph/arrow-left'
import FailedIcon from '~icons/ph/warning-circle-fill'
import { type Conversation, MentionType, MessageStatus } from '../../platform/chat'
import { EmojiText } from '../emoji/EmojiText'
import styles from './KitLastMsg.module.css'
import { lastMessageText } from './lastMessageText'

/** The last message of a conversation in one line, with its sending status and whether the user was mentioned. */
export const KitLastMsg = observer(function KitLastMsg({ conversation: { lastMessage, groupAtInfoList } }: { conversation: Conversation }) {
  if (!lastMessage) return null
  const mention = groupAtInfoList.at(-1)
  return (
    <>
      {lastMessage.status === MessageStatus.failed && <FailedIcon className={styles.failed} aria-label="发送失败" />}
      {lastMessage.status === MessageStatus.sending && <SendingIcon className={styles.sending} aria-label="发送中" />}
      {mention && <span className={styles.mention}>{mention.atType === MentionType.me ? '[有人@我] ' : '[@所有人] '}</span>}
      <EmojiText text={lastMessageText(lastMessage)} />
    </>
  )
})
