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
  private readonly lastSends = new Map<string, QueuedSend>()
  private readonly lastFileSends = new Map<string, QueuedSend>()

  add({ message, order }: UnsentMessage): QueuedSend {
    const conversationID = conversationIDOf(message)
    const isFile = Boolean(message.imageElem ?? message.videoElem ?? message.fileElem)
    const previousSend = this.lastSends.get(conversationID)
    const previousFileSend = this.lastFileSends.get(conversationID)
    const isSameBatch = previousFileSend && order - previousFileSend.writtenAt < batchMs
    let letNextSend = () => {}
    const ended = new Promise<void>((resolve) => {
      letNextSend = resolve
    })
    const waitForTurn = async () => {
      if (isFile && isSameBatch) await previousFileSend.ended
      await (previousSend && Promise.race([previousSend.ended, wait(maxWaitMs)]))
    }
    const queuedSend = { isFile, writtenAt: order, waitForTurn, letNextSend, ended }
    this.lastSends.set(conversationID, queuedSend)
    if (isFile) this.lastFileSends.set(conversationID, queuedSend)
    return queuedSend
  }
}
