import { wait } from '../../wait'
import type { UnsentMessage } from '../phone/Unsent'
import { conversationIDOf } from '../protocol/message'

/** Files that are sent within this time of each other keep their order, however long the uploads take. */
const batchMs = 10_000
/** How long a message waits for the upload of the message before it. */
const maxWaitMs = 3_000

export interface Turn {
  isFile: boolean
  writtenAt: number
  /** Resolves when it is the message's turn. */
  comes(): Promise<unknown>
  /** Lets the next message be sent. */
  end(): void
  ended: Promise<void>
}

/** Keeps the messages to a conversation in the order in which they were written, unless an upload takes too long. */
export class Turns {
  private readonly last = new Map<string, Turn>()
  private readonly lastFiles = new Map<string, Turn>()

  take({ message, order }: UnsentMessage): Turn {
    const conversationID = conversationIDOf(message)
    const isFile = Boolean(message.imageElem ?? message.videoElem ?? message.fileElem)
    const last = this.last.get(conversationID)
    const lastFile = this.lastFiles.get(conversationID)
    const isSameBatch = lastFile && order - lastFile.writtenAt < batchMs
    let end = () => {}
    const ended = new Promise<void>((resolve) => {
      end = resolve
    })
    const comes = async () => {
      if (isFile && isSameBatch) await lastFile.ended
      await (last && Promise.race([last.ended, wait(maxWaitMs)]))
    }
    const turn = { isFile, writtenAt: order, comes, end, ended }
    this.last.set(conversationID, turn)
    if (isFile) this.lastFiles.set(conversationID, turn)
    return turn
  }
}
