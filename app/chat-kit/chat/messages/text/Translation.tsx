import DoneIcon from '~icons/ph/check-circle'
import type { Message } from '../../../../platform/chat'
import { readLocalData } from '../../../models/customData'
import { Bubble } from '../Bubble'
import { LinkText } from './LinkText'
import styles from './Translation.module.css'

export function Translation({ message }: { message: Message }) {
  const { translatedText } = readLocalData(message)
  if (!translatedText) return null
  return (
    <div className={styles.translation}>
      <Bubble isSelf={message.isSelf}>
        <LinkText text={translatedText} />
        <p className={styles.note}>
          <DoneIcon />
          翻译完成
        </p>
      </Bubble>
    </div>
  )
}
