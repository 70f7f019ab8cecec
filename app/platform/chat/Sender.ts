import type { SignalGroup } from '../signal'
import { answered, type ChatAnswer, ChatCode, ChatRefusal, dataOrThrow, failure, notLoggedIn } from './answer'
import type { Connection } from './Connection'
import type { ChatEvents } from './events'
import type { LocalAccount } from './LocalAccount'
import type { Made, Making } from './Making'
import { type Content, contentOf, conversationIDOf, type Message } from './message'
import type { OwnFiles } from './OwnFiles'
import type { OutgoingMessage, Saying, Sending } from './serviceCalls'
import type { Uploads } from './Uploads'
import { MessageStatus } from './values'

/** The sender's own files, which the service has no use for. */
function withOwnPaths(message: Message, { imageElem, soundElem, videoElem, fileElem }: Content): Message {
  if (message.imageElem && imageElem) message.imageElem.path = imageElem.path
  if (message.soundElem && soundElem) message.soundElem.path = soundElem.path
  if (message.fileElem && fileElem) message.fileElem.path = fileElem.path
  if (message.videoElem && videoElem) {
    message.videoElem.videoPath = videoElem.videoPath
    message.videoElem.snapshotPath = videoElem.snapshotPath
  }
  return message
}

interface SenderParts {
  connection: Connection
  making: Making
  files: OwnFiles
  uploads: Uploads
  account(): LocalAccount | null
  events: SignalGroup<ChatEvents['messages']>
  /** Tells that a conversation looks different now. */
  tell(conversationID: string): void
}

/** What follows within this time counts as sent together with what went before. */
const togetherMs = 10_000

/** Brings messages to the service. One keeps its id however often it is sent, so that it arrives once. */
export class Sender {
  /** The last picture, video or file to each conversation. Those that are sent together keep their order, whatever their size. */
  private readonly lastFiles = new Map<string, { delivery: Promise<unknown>; at: number }>()

  constructor(private readonly parts: SenderParts) {}

  /** The message is in the answer also when it could not be sent. */
  async send(sending: Sending): Promise<ChatAnswer<Message>> {
    const { making, connection } = this.parts
    const account = this.parts.account()
    const made = account?.unsent.get(sending.id) ?? making.get(sending.id)
    if (!made) return failure(ChatCode.noSuchMessage, '消息不存在')
    const message: Message = {
      ...made.message,
      msgID: sending.id,
      userID: sending.receiver || null,
      groupID: sending.groupID || null,
      needReadReceipt: sending.needReadReceipt,
      cloudCustomData: sending.cloudCustomData ?? '',
      status: MessageStatus.sending,
    }
    if (!account) return notLoggedIn({ ...message, status: MessageStatus.failed })
    if (!sending.onlineUserOnly) this.keep(account, { ...made, message }, sending)
    making.forget(sending.id)
    const conversationID = conversationIDOf(message)
    const holdsFile = Boolean(message.imageElem ?? message.videoElem ?? message.fileElem)
    const last = this.lastFiles.get(conversationID)
    const before = holdsFile && last && Date.now() - last.at < togetherMs ? last.delivery : undefined
    const delivery = answered(async () => {
      const outgoing = await this.outgoing(sending, made, message)
      await before
      // Files take their time: by now another account may be there.
      if (account !== this.parts.account()) throw new ChatRefusal(ChatCode.notLoggedIn, '账号已切换')
      return this.deliver(account, outgoing)
    })
    if (holdsFile) this.lastFiles.set(conversationID, { delivery, at: Date.now() })
    const answer = await delivery
    if (answer.data) {
      if (account.unsent.isDropped(sending.id)) void connection.call('revokeMessage', [sending.id])
      return { ...answer, data: this.settled(account, answer.data) ?? answer.data }
    }
    account.unsent.change(sending.id, { status: MessageStatus.failed })
    this.parts.tell(conversationID)
    return { ...answer, data: { ...message, status: MessageStatus.failed } }
  }

  /** Sends a message that has failed once more, as it was. */
  async sendAgain(msgID: string): Promise<ChatAnswer<Message>> {
    const unsent = this.parts.account()?.unsent.get(msgID)
    return unsent ? this.send(unsent.sending) : failure(ChatCode.noSuchMessage, '消息不存在')
  }

  /** Messages that counted as failed may have arrived after all, their answers alone being lost. */
  async settle() {
    const account = this.parts.account()
    const failed = account?.unsent.failed() ?? []
    if (!account || !failed.length) return
    const { data: arrived } = await this.parts.connection.call('findMessages', [failed.map(({ message }) => message.msgID)])
    if (!arrived) return
    for (const message of arrived) this.arrived(account, message)
    for (const { message, isDropped } of failed) if (isDropped) account.unsent.remove(message.msgID)
  }

  private async deliver(account: LocalAccount, outgoing: OutgoingMessage): Promise<Message> {
    const { connection } = this.parts
    const { beginnings } = connection
    const late = ({ data }: ChatAnswer<Message>) => data && this.arrived(account, data)
    const sent = dataOrThrow(await connection.call('deliver', [outgoing], { late }))
    if (connection.beginnings === beginnings) return sent
    // An answer from before a break knows nothing of what has happened to the message since.
    const { data } = await connection.call('findMessages', [[sent.msgID]])
    return data?.[0] ?? sent
  }

  /** Shows as sent what counted as failed. What the user has given up, and perhaps written anew, is taken back. */
  private arrived(account: LocalAccount, sent: Message) {
    const isDropped = account.unsent.isDropped(sent.msgID)
    const message = this.settled(account, sent)
    if (isDropped) void this.parts.connection.call('revokeMessage', [sent.msgID])
    else if (message) this.parts.events.fire('modified', message)
  }

  private keep(account: LocalAccount, made: Made, sending: Sending) {
    const conversationID = conversationIDOf(made.message)
    account.unsent.add({ ...structuredClone(made), sending, after: account.copies.newestIn(conversationID) })
    this.parts.tell(conversationID)
  }

  /** The message is no longer unsent. What the user has noted on it goes with it. */
  private settled(account: LocalAccount, sent: Message): Message | null {
    const unsent = account.unsent.remove(sent.msgID)
    if (!unsent) return null
    account.unsent.moveBehind(unsent, Number(sent.seq))
    const { localCustomData, localCustomInt } = unsent.message
    if (localCustomData) void account.changes.make({ call: 'setLocalCustomData', values: [sent.msgID, localCustomData], at: Date.now() })
    if (localCustomInt) void account.changes.make({ call: 'setLocalCustomInt', values: [sent.msgID, localCustomInt], at: Date.now() })
    const message = withOwnPaths({ ...sent, localCustomData, localCustomInt }, unsent.message)
    account.copies.takeMessage(message)
    this.parts.tell(conversationIDOf(message))
    return message
  }

  private async outgoing(sending: Sending, made: Made, message: Message): Promise<OutgoingMessage> {
    const report = (percent: number) => this.parts.events.fire('sendProgress', { ...message }, percent)
    const { merged, forwardOf, mentions } = made
    return { ...sending, mentions, ...(await this.ready({ content: contentOf(message), merged, forwardOf }, report)) }
  }

  /** Sends the files ahead, those of merged messages too. */
  private async ready({ content, merged = [], forwardOf }: Saying, report: (percent: number) => void): Promise<Saying> {
    const { files, uploads } = this.parts
    const ready: Saying = { content: await files.sendAhead(content, (list) => uploads.upload(list, report)), merged: [], forwardOf }
    for (const part of merged) ready.merged!.push(typeof part === 'string' ? part : { ...part, ...(await this.ready(part, report)) })
    return ready
  }
}
