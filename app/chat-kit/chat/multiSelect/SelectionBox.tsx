import { observer } from 'mobx-react-lite'
import type { Message } from '../../../platform/chat'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { lastMessageText } from '../../conversations/lastMessageText'
import { getDisplayName } from '../../core/displayName'
import { useChat } from '../ChatContext'

/** While several messages are chosen: whether this one is among them. */
export const SelectionBox = observer(function SelectionBox({ message }: { message: Message }) {
  const { model } = useChat()
  const { msgID } = message
  return (
    <CheckBox
      round
      label={`选择消息 ${getDisplayName(message)}：${lastMessageText(message)}`}
      checked={model.selectedIDs.includes(msgID)}
      onChange={() => model.toggleSelected(msgID)}
    />
  )
})
