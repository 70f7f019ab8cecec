import { ElemType, type Message } from '../../../platform/chat'
import { lastMessageText } from '../../conversations/lastMessageText'
import { revokedBy } from '../../models/customData'
import { useChat } from '../ChatContext'
import { insertEarlierText } from '../input/insertEarlierText'
import { isRevocable } from '../menu/menuItems'
import styles from './RevokedNotice.module.css'

/** The notice in place of a revoked message. For a short time, the user can edit their own text again. */
export function RevokedNotice({ message }: { message: Message }) {
  const { model } = useChat()
  const { elemType, textElem } = message
  if (elemType !== ElemType.text || !isRevocable(message) || revokedBy(message) === 'administrator')
    return <p className={styles.notice}>{lastMessageText(message)}</p>
  const editAgain = () => {
    if (!model.input.text.includes(textElem?.text ?? '')) void insertEarlierText(model, message)
    model.input.focus()
  }
  return (
    <p className={styles.notice}>
      您撤回了一条消息，
      <button type="button" onClick={editAgain}>
        重新编辑
      </button>
    </p>
  )
}
