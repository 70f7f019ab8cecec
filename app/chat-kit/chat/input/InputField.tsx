import { useChat } from '../ChatContext'
import { ChatTextField } from './ChatTextField'
import styles from './InputField.module.css'

export function InputField() {
  const { model } = useChat()
  const { input } = model
  const sendText = async () => {
    const text = input.text.trim()
    if (text && (await model.sendReplyMessage(text, input.mentionedIDs))) input.clear()
  }
  return (
    <div className={styles.bar}>
      <ChatTextField input={input} />
      <button type="button" className={styles.send} onClick={sendText}>
        发送
      </button>
    </div>
  )
}
