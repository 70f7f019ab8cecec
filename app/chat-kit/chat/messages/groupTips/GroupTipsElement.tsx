import { observer } from 'mobx-react-lite'
import type { Message } from '../../../../platform/chat'
import { useChat } from '../../ChatContext'
import styles from './GroupTipsElement.module.css'
import { groupTipText } from './groupTipText'

/** A line about a change in the group. */
export const GroupTipsElement = observer(function GroupTipsElement({ message }: { message: Message }) {
  const { group } = useChat().model
  return message.groupTipsElem && <p className={styles.tip}>{groupTipText(message.groupTipsElem, group?.members)}</p>
})
