import { observable } from 'mobx'
import { chat, type Message, MessageStatus } from '../../platform/chat'

/** Upload progress by message id. Not stored by a row, because a row that is first drawn offline gets no `sendProgress` event. */
const percents = observable.map<string, number>()
chat.onMessages({
  sendProgress: ({ msgID }, percent) => void percents.set(msgID, percent),
  outgoing: ({ msgID }) => void percents.delete(msgID), // sending begins or ends
})

/** Upload progress of a message's files in percent, or null if the message is not being sent. */
export const uploadPercentOf = ({ msgID, status }: Message): number | null =>
  status === MessageStatus.sending ? (percents.get(msgID) ?? 0) : null
