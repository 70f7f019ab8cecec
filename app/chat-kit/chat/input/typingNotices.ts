import { reaction } from 'mobx'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { typing } from '../../models/typing'

const typingPauseMs = 80
const minIntervalMs = 5000

/** Notifies the other side of a single chat while the user is typing. Returns a function that stops this. */
export function sendTypingNotices({ input, history: { peer } }: KitChatSeparateViewModel): () => void {
  let notifiedAt = Date.now()
  const notify = (text: string) => {
    if (peer.groupID || (text && Date.now() - notifiedAt < minIntervalMs)) return
    if (text) notifiedAt = Date.now()
    void typing.sendEditStatusMessage(text !== '', peer.userID)
  }
  return reaction(() => input.text, notify, { delay: typingPauseMs })
}
