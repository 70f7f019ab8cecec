import { reaction } from 'mobx'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { typing } from '../../models/typing'

const pauseMs = 80
const betweenMs = 5000

/** Tells the other side of a single chat, now and then, that the user is typing. The answer ends it. */
export function tellTyping({ input, history: { peer } }: KitChatSeparateViewModel): () => void {
  let toldAt = Date.now()
  const tell = (text: string) => {
    if (peer.groupID || (text && Date.now() - toldAt < betweenMs)) return
    if (text) toldAt = Date.now()
    void typing.sendEditStatusMessage(text !== '', peer.userID)
  }
  return reaction(() => input.text, tell, { delay: pauseMs })
}
