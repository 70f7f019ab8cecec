import { wait } from '../../wait'
import type { UnsentMessage } from '../phone/Unsent'
import { conversationIDOf } from '../protocol/message'

/** Pictures, videos and files that were chosen within this time belong together, and keep their order whatever their size. */
const togetherMs = 10_000
/** So long a message waits for the upload of what was written before it. */
const patienceMs = 3_000

export interface Turn {
  isFile: boolean
  writtenAt: number
  /** Done when it is the message's turn. */
  comes(): Promise<unknown>
  /** Lets those behind it go. */
  end(): void
  ended: Promise<void>
}

/** Messages to one conversation go out in the order in which they were written, as far as uploads allow. */
export class Turns {
  private readonly last = new Map<string, Turn>()
  private readonly lastFiles = new Map<string, Turn>()

  take({ message, order }: UnsentMessage): Turn {
    const conversationID = conversationIDOf(message)
    const isFile = Boolean(message.imageElem ?? message.videoElem ?? message.fileElem)
    const last = this.last.get(conversationID)
    const lastFile = this.lastFiles.get(conversationID)
    const isTogether = lastFile && order - lastFile.writtenAt < togetherMs
    let end = () => {}
    const ended = new Promise<void>((resolve) => {
      end = resolve
    })
    const comes = async () => {
      if (isFile && isTogether) await lastFile.ended
      await (last && Promise.race([last.ended, wait(patienceMs)]))
    }
    const turn = { isFile, writtenAt: order, comes, end, ended }
    this.last.set(conversationID, turn)
    if (isFile) this.lastFiles.set(conversationID, turn)
    return turn
  }
}
