import type { SignalGroup } from '../../signal'
import type { Connection } from '../line/Connection'
import type { Uploads } from '../line/Uploads'
import type { FileCopies } from '../phone/FileCopies'
import type { LocalAccount } from '../phone/LocalAccount'
import type { PendingChange } from '../phone/PendingChanges'
import { isBeingSent, type UnsentMessage } from '../phone/Unsent'
import type { ChatEvents } from '../protocol/events'
import { conversationIDOf, type Message, messageContentOf } from '../protocol/message'
import {
  ChatCode,
  ChatError,
  type ChatResponse,
  dataOrThrow,
  failure,
  isFromService,
  notLoggedIn,
  success,
  toChatResponse,
} from '../protocol/response'
import type { MessageBody, Sending } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'
import type { MessageFactory } from './MessageFactory'
import type { OutgoingFiles } from './OutgoingFiles'
import { type QueuedSend, SendQueue } from './SendQueue'

interface SenderParts {
  connection: Connection
  messageFactory: MessageFactory
  files: OutgoingFiles
  uploads: Uploads
  fileCopies: FileCopies
  account(): LocalAccount | null
  events: SignalGroup<ChatEvents['messages']>
  annotate(change: PendingChange): void
  /** Notifies listeners that local data of a conversation has changed. */
  notifyConversationChanged(conversationID: string): void
}

type Outcome = ChatResponse<Message>

/**
 * Sends messages, and retries until the service responds, even after a restart. A message keeps its id, so that the service
 * recognises duplicates.
 */
export class Sender {
  private queue = new SendQueue()
  /** The `resolve` functions of pending `send()` calls, by message id. */
  private readonly resolvers = new Map<string, (response: Outcome) => void>()

  constructor(private readonly parts: SenderParts) {}

  /**
   * Resolves when the service has accepted or refused the message. Offline, it resolves at once, and the message is sent later.
   * A refused message is returned too.
   */
  async send(sending: Sending): Promise<Outcome> {
    const { messageFactory, connection } = this.parts
    const account = this.parts.account()
    const existingMessage = account?.unsent.get(sending.id)
    if (existingMessage && isBeingSent(existingMessage)) return success({ ...existingMessage.message })
    const newMessage = existingMessage ?? messageFactory.get(sending.id)
    if (!newMessage) return failure(ChatCode.noSuchMessage, '消息不存在')
    const message: Message = {
      ...newMessage.message,
      msgID: sending.id,
      userID: sending.receiver || null,
      groupID: sending.groupID || null,
      needReadReceipt: sending.needReadReceipt,
      cloudCustomData: sending.cloudCustomData ?? '',
      status: MessageStatus.sending,
    }
    if (!account) return notLoggedIn({ ...message, status: MessageStatus.failed })
    messageFactory.forget(sending.id)
    if (sending.onlineUserOnly)
      return connection.call('deliver', [{ ...sending, content: messageContentOf(message) }], { failsOffline: true })
    const { merged, forwardOf, mentions } = structuredClone(newMessage)
    const unsent = account.unsent.add({ message, merged, forwardOf, mentions, sending })
    this.notifyListeners(message)
    connection.reconnectNow()
    return new Promise((resolve) => {
      this.resolvers.set(sending.id, resolve)
      if (connection.isUnavailable) this.resolvePendingSends()
      void this.sendInTurn(account, unsent)
    })
  }

  /** Retries a refused message unchanged. */
  async sendAgain(msgID: string): Promise<Outcome> {
    const unsent = this.parts.account()?.unsent.get(msgID)
    return unsent ? this.send(unsent.sending) : failure(ChatCode.noSuchMessage, '消息不存在')
  }

  /** Resolves all pending `send()` calls now. Their messages are still sent in the background. */
  resolvePendingSends() {
    const { unsent } = this.parts.account() ?? {}
    for (const [msgID, resolve] of this.resolvers) {
      const message = unsent?.get(msgID)?.message
      resolve(message ? success({ ...message }) : notLoggedIn())
    }
    this.resolvers.clear()
  }

  /** Resumes sending the messages that were pending when the app closed. */
  resumePendingSends(account: LocalAccount) {
    this.queue = new SendQueue()
    for (const unsent of account.unsent.listPending()) void this.sendInTurn(account, unsent)
  }

  /** Revokes messages that the user discarded while unsent, but that reached the service all the same. */
  async revokeDropped() {
    const account = this.parts.account()
    const droppedIDs = account?.unsent.dropped() ?? []
    if (!account || !droppedIDs.length) return
    const { data: arrivedMessages } = await this.parts.connection.call('findMessages', [droppedIDs])
    if (!arrivedMessages) return
    for (const msgID of droppedIDs) account.unsent.remove(msgID)
    for (const message of arrivedMessages) this.revokeArrived(account, message)
  }

  /** Revokes a discarded message. The service keeps its `seq`, so save a copy here: otherwise this phone's history has a gap. */
  private revokeArrived({ copies, changes }: LocalAccount, message: Message) {
    copies.saveMessage(message)
    void changes.enqueue({ call: 'revokeMessage', values: [message.msgID] })
  }

  /** Sends a message when it is its turn, and saves the outcome. */
  private async sendInTurn(account: LocalAccount, unsent: UnsentMessage) {
    const { msgID } = unsent.message
    const turn = this.queue.add(unsent)
    const throwIfCancelled = () => {
      if (account !== this.parts.account() || account.unsent.get(msgID) !== unsent)
        throw new ChatError(ChatCode.noSuchMessage, '消息已删除')
    }
    const response = await toChatResponse(() => this.deliver(unsent, turn, throwIfCancelled)).catch((error) =>
      failure<Message>(ChatCode.noFile, `${error}`),
    )
    turn.letNextSend()
    if (account !== this.parts.account()) return
    const outcome = response.data ? this.handleAccepted(account, response.data) : this.handleRefused(account, unsent, response)
    this.resolvers.get(msgID)?.(outcome)
    this.resolvers.delete(msgID)
  }

  private async deliver(unsent: UnsentMessage, turn: QueuedSend, throwIfCancelled: () => void): Promise<Message> {
    const { connection, events } = this.parts
    await connection.readyGate.opened
    throwIfCancelled()
    const content = await this.uploadFiles({ ...unsent, content: messageContentOf(unsent.message) }, (percent) => {
      throwIfCancelled()
      events.fire('sendProgress', { ...unsent.message }, percent)
    })
    await turn.waitForTurn()
    while (true) {
      await connection.readyGate.opened
      throwIfCancelled()
      unsent.isRepeated = unsent.isTried
      unsent.isTried = true
      const delivery = connection.call('deliver', [{ ...unsent.sending, mentions: unsent.mentions, ...content }], {
        failsOnDisconnect: true,
      })
      turn.letNextSend()
      const response = await delivery
      if (isFromService(response)) return dataOrThrow(response)
    }
  }

  private handleAccepted(account: LocalAccount, sentMessage: Message): Outcome {
    const { copies, unsent } = account
    const { annotate } = this.parts
    const isDropped = unsent.isDropped(sentMessage.msgID)
    const unsentMessage = unsent.remove(sentMessage.msgID)
    if (isDropped) this.revokeArrived(account, sentMessage)
    if (unsentMessage?.isRepeated) void this.removeIfCleared(account, sentMessage)
    if (isDropped || !unsentMessage) return success(this.parts.fileCopies.setLocalPaths(sentMessage))
    // Send the data that the user has set on the message while it was unsent.
    const { localCustomData, localCustomInt } = unsentMessage.message
    if (localCustomData) annotate({ call: 'setLocalCustomData', values: [sentMessage.msgID, localCustomData] })
    if (localCustomInt) annotate({ call: 'setLocalCustomInt', values: [sentMessage.msgID, localCustomInt] })
    const message = this.parts.fileCopies.registerSentFiles({ ...sentMessage, localCustomData, localCustomInt }, unsentMessage.message)
    copies.saveMessage(message)
    this.notifyListeners(message)
    return success(message)
  }

  /** Removes a message that had reached the service at an earlier attempt, and was then cleared there with its conversation. */
  private async removeIfCleared(account: LocalAccount, { msgID }: Message) {
    const { data: foundMessages } = await this.parts.connection.call('findMessages', [[msgID]])
    if (foundMessages?.length !== 0 || account !== this.parts.account()) return
    await account.copies.removeMessages([msgID])
    this.parts.events.fire('deleted', [msgID])
  }

  private handleRefused({ unsent, copies }: LocalAccount, { message }: UnsentMessage, response: Outcome): Outcome {
    const { msgID } = message
    const isWanted = unsent.get(msgID)?.message === message
    if (!isWanted) {
      void this.revokeDropped() // an earlier attempt to send the message may have reached the service
      return response
    }
    unsent.fail(msgID, copies.newestSeqOf(conversationIDOf(message)))
    this.notifyListeners(message, response.code)
    return { ...response, data: { ...message } }
  }

  private notifyListeners(message: Message, code = 0) {
    this.parts.events.fire('outgoing', structuredClone(message), code)
    this.parts.notifyConversationChanged(conversationIDOf(message))
  }

  /** Uploads the files of a message, including those of merged messages. */
  private async uploadFiles({ content, merged = [], forwardOf }: MessageBody, report: (percent: number) => void): Promise<MessageBody> {
    const { files, uploads } = this.parts
    const uploaded: MessageBody = {
      content: await files.uploadFiles(content, (uploadList) => {
        report(0) // throws if the message was cancelled while its files were being read
        return uploads.upload(uploadList, report)
      }),
      merged: [],
      forwardOf,
    }
    for (const part of merged)
      uploaded.merged!.push(typeof part === 'string' ? part : { ...part, ...(await this.uploadFiles(part, report)) })
    return uploaded
  }
}
