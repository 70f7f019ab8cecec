import { wait } from '../../wait'
import type { UnsentMessage } from '../phone/Unsent'
import { conversationIDOf } from '../protocol/message'

/** Files that are sent within this time of each other keep their order, however long the uploads take. */
const batchMs = 10_000
/** Longest time that a message waits for the previous one. Only the files of one batch wait for each other without a limit. */
const maxWaitMs = 3_000

export interface QueuedSend {
  isFile: boolean
  writtenAt: number
  /** Resolves when it is the message's turn. */
  waitForTurn(): Promise<unknown>
  /** Lets the next message be sent. */
  letNextSend(): void
  ended: Promise<void>
}

/** Keeps the messages to a conversation in the order in which they were written, unless an upload takes too long. */
export class SendQueue {
  private readonly last = new Map<string, QueuedSend>()
  private readonly lastFiles = new Map<string, QueuedSend>()

  add({ message, order }: UnsentMessage): QueuedSend {
    const conversationID = conversationIDOf(message)
    const isFile = Boolean(message.imageElem ?? message.videoElem ?? message.fileElem)
    const last = this.last.get(conversationID)
    const lastFile = this.lastFiles.get(conversationID)
    const isSameBatch = lastFile && order - lastFile.writtenAt < batchMs
    let letNextSend = () => {}
    const ended = new Promise<void>((resolve) => {
      letNextSend = resolve
    })
    const waitForTurn = async () => {
      if (isFile && isSameBatch) await lastFile.ended
      await (last && Promise.race([last.ended, wait(maxWaitMs)]))
    }
    const added = { isFile, writtenAt: order, waitForTurn, letNextSend, ended }
    this.last.set(conversationID, added)
    if (isFile) this.lastFiles.set(conversationID, added)
    return added
  }
}
