import { observer } from 'mobx-react-lite'
import { type RefObject, useEffect, useState } from 'react'
import { ElemType, type Message } from '../../../platform/chat'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { lastMessageText } from '../../conversations/lastMessageText'
import { getDisplayName } from '../../core/displayName'
import { useChat } from '../ChatContext'

interface SelectionBoxProps {
  message: Message
  content: RefObject<HTMLElement | null>
}

/** The checkbox of a message while messages are being selected. */
export const SelectionBox = observer(function SelectionBox({ message, content }: SelectionBoxProps) {
  const { model } = useChat()
  const { msgID, elemType } = message
  const [cardText, setCardText] = useState('')
  useEffect(() => {
    if (elemType === ElemType.custom) setCardText(content.current!.textContent!) // the text of a card is known only once it is drawn
  }, [elemType, content])
  return (
    <CheckBox
      round
      label={`选择消息 ${getDisplayName(message)}：${cardText || lastMessageText(message)}`}
      checked={model.selectedIDs.includes(msgID)}
      onChange={() => model.toggleSelected(msgID)}
    />
  )
})
