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

/** While several messages are chosen: whether this one is among them. */
export const SelectionBox = observer(function SelectionBox({ message, content }: SelectionBoxProps) {
  const { model } = useChat()
  const { msgID, elemType } = message
  const [card, setCard] = useState('')
  useEffect(() => {
    if (elemType === ElemType.custom) setCard(content.current!.textContent!) // only who draws a card can say what it holds
  }, [elemType, content])
  return (
    <CheckBox
      round
      label={`选择消息 ${getDisplayName(message)}：${card || lastMessageText(message)}`}
      checked={model.selectedIDs.includes(msgID)}
      onChange={() => model.toggleSelected(msgID)}
    />
  )
})
