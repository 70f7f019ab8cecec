import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { useChat } from '../ChatContext'

/** While several messages are chosen: whether this one is among them. */
export const SelectionBox = observer(function SelectionBox({ msgID }: { msgID: string }) {
  const { model } = useChat()
  return <CheckBox round label="选择消息" checked={model.selectedIDs.includes(msgID)} onChange={() => model.toggleSelected(msgID)} />
})
