import { ElemType } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'
import { conversationIn, storeMessage } from './posting'
import { type ChatState, membersOf, type StoredThread } from './state'

/** Adds past messages to a thread without sending events: one per second, from each member in turn. */
export function addExampleMessages(state: ChatState, thread: StoredThread, count: number) {
  const speakers = membersOf(thread)
  const idPrefix = util.uuidV4()
  const startMs = Date.now() - count * 1000
  for (let index = 0; index < count; index++) {
    const content = { elemType: ElemType.text, textElem: { text: `第${index + 1}条消息` } }
    storeMessage(state, {
      thread,
      sender: speakers[index % speakers.length]!,
      content,
      at: startMs + index * 1000,
      msgID: `${idPrefix}${index}`,
    })
  }
  for (const userID of speakers)
    Object.assign(conversationIn(state, state.account(userID), thread), { isHidden: false, activeAt: state.uniqueTime() })
}
