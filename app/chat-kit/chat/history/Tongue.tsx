import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import DownIcon from '~icons/ph/arrow-line-down-bold'
import UpIcon from '~icons/ph/arrow-line-up-bold'
import { AtType } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import styles from './Tongue.module.css'

/** So many unread messages are more than a look at the newest ones shows. */
const manyUnread = 20

interface TongueProps {
  /** Scrolls to the newest message. */
  onShowEnd: () => void
}

/** Offers the way to what is worth reading and out of sight: mentions, unread messages, the newest ones. */
export const Tongue = observer(function Tongue({ onShowEnd }: TongueProps) {
  const { model } = useChat()
  const { conversation, history, newMessageCount, position } = model
  const [mentions, setMentions] = useState(conversation.groupAtInfoList)
  const [wasPreviousShown, setPreviousShown] = useState(false)

  const showLatest = async () => {
    if (history.hasNewer) await model.showLatest()
    else model.showLatestUnread()
    onShowEnd()
  }

  const [mention] = mentions
  if (mention) {
    const showMention = () => {
      setMentions(mentions.slice(1))
      void model.jumpTo({ msgID: '', seq: mention.seq })
    }
    const isMe = mention.atType === AtType.me
    return <TongueButton isUp text={isMe ? `有${mentions.length}条@我消息` : '@所有人'} onTap={showMention} />
  }
  if (conversation.unreadCount > manyUnread && !wasPreviousShown) {
    const showPrevious = () => {
      setPreviousShown(true)
      void model.jumpToUnread()
    }
    return <TongueButton isUp isAtTop text={`${conversation.unreadCount}条未读消息`} onTap={showPrevious} />
  }
  if (newMessageCount > 0) return <TongueButton text={`${newMessageCount}条新消息`} onTap={showLatest} />
  if (history.hasNewer || position === 'awayTwoScreen') return <TongueButton text="回到最新位置" onTap={showLatest} />
  return null
})

interface TongueButtonProps {
  text: string
  isUp?: boolean
  isAtTop?: boolean
  onTap: () => void
}

function TongueButton({ text, isUp, isAtTop, onTap }: TongueButtonProps) {
  return (
    <button type="button" className={`${styles.tongue} ${isAtTop ? styles.top : ''}`} onClick={onTap}>
      {isUp ? <UpIcon /> : <DownIcon />}
      {text}
    </button>
  )
}
