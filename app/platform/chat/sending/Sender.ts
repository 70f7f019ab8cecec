import type { SignalGroup } from '../../signal'
import type { Connection } from '../line/Connection'
import type { Uploads } from '../line/Uploads'
import type { FileCopies } from '../phone/FileCopies'
import type { LocalAccount } from '../phone/LocalAccount'
import { isOnItsWay, type UnsentMessage } from '../phone/Unsent'
import { answered, type ChatAnswer, ChatCode, ChatRefusal, dataOrThrow, failure, isReached, notLoggedIn, success } from '../protocol/answer'
import type { ChatEvents } from '../protocol/events'
import { contentOf, conversationIDOf, type Message } from '../protocol/message'
import type { Saying, Sending } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'
import type { Making } from './Making'
import type { OwnFiles } from './OwnFiles'
import { type Turn, Turns } from './Turns'

interface SenderParts {
  connection: Connection
  making: Making
  files: OwnFiles
  uploads: Uploads
  fileCopies: FileCopies
  account(): LocalAccount | null
  events: SignalGroup<ChatEvents['messages']>
  /** Tells that a conversation looks different now. */
  tell(conversationID: string): void
}

type Outcome = ChatAnswer<Message>

/**
 * Brings messages to the service, however long there is no line, and over restarts. One keeps its id however often it is sent,
 * so that it arrives once.
 */
export class Sender {
  private turns = new Turns()
  /** Those who wait to hear of a message, by its id. */
  private readonly waiting = new Map<string, (answer: Outcome) => void>()

  constructor(private readonly parts: SenderParts) {}

  /**
   * Answers when the service has the message or has refused it; without a line at once, for then it goes out by itself. The
   * message is in the answer in each case.
   */
  async send(sending: Sending): Promise<Outcome> {
    const { making, connection } = this.parts
    const account = this.parts.account()
    const known = account?.unsent.get(sending.id)
    if (known && isOnItsWay(known)) return success({ ...known.message })
    const made = known ?? making.get(sending.id)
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
    making.forget(sending.id)
    if (sending.onlineUserOnly) return connection.call('deliver', [{ ...sending, content: contentOf(message) }], { isBrief: true })
    const { merged, forwardOf, mentions } = structuredClone(made)
    const unsent = account.unsent.add({ message, merged, forwardOf, mentions, sending })
    this.report(message)
    connection.seek()
    return new Promise((resolve) => {
      this.waiting.set(sending.id, resolve)
      if (connection.isAway) this.leaveToThemselves()
      void this.bring(account, unsent)
    })
  }

  /** Sends a message that was refused once more, as it was. */
  async sendAgain(msgID: string): Promise<Outcome> {
    const unsent = this.parts.account()?.unsent.get(msgID)
    return unsent ? this.send(unsent.sending) : failure(ChatCode.noSuchMessage, '消息不存在')
  }

  /** Nobody waits any longer for what is on its way: it goes on by itself. */
  leaveToThemselves() {
    const { unsent } = this.parts.account() ?? {}
    for (const [msgID, resolve] of this.waiting) {
      const message = unsent?.get(msgID)?.message
      resolve(message ? success({ ...message }) : notLoggedIn())
    }
    this.waiting.clear()
  }

  /** An account has come: what its earlier runs have left goes on. */
  begin(account: LocalAccount) {
    this.turns = new Turns()
    for (const unsent of account.unsent.onTheirWay()) void this.bring(account, unsent)
  }

  /** What the user has given up, and perhaps written anew, is taken back, where it has arrived all the same. */
  async takeBackDropped() {
    const account = this.parts.account()
    const dropped = account?.unsent.dropped() ?? []
    if (!account || !dropped.length) return
    const { data: arrived } = await this.parts.connection.call('findMessages', [dropped])
    if (!arrived) return
    for (const msgID of dropped) account.unsent.remove(msgID)
    for (const { msgID } of arrived) void account.changes.make({ call: 'revokeMessage', values: [msgID] })
  }

  /** Takes a message to the service, and notes what has become of it. */
  private async bring(account: LocalAccount, unsent: UnsentMessage) {
    const { msgID } = unsent.message
    const turn = this.turns.take(unsent)
    const goOn = () => {
      if (account !== this.parts.account() || account.unsent.get(msgID) !== unsent)
        throw new ChatRefusal(ChatCode.noSuchMessage, '消息已删除')
    }
    const answer = await answered(() => this.deliver(unsent, turn, goOn)).catch((error) => failure<Message>(ChatCode.noFile, `${error}`))
    turn.end()
    if (account !== this.parts.account()) return
    const outcome = answer.data ? this.arrived(account, answer.data) : this.refused(account, unsent, answer)
    this.waiting.get(msgID)?.(outcome)
    this.waiting.delete(msgID)
  }

  /** `goOn` ends it when the message is not to be sent any more. */
  private async deliver(unsent: UnsentMessage, turn: Turn, goOn: () => void): Promise<Message> {
    const { connection, events } = this.parts
    await connection.there.opened
    const content = await this.ready({ ...unsent, content: contentOf(unsent.message) }, (percent) => {
      goOn()
      events.fire('sendProgress', { ...unsent.message }, percent)
    })
    await turn.comes()
    while (true) {
      await connection.there.opened
      goOn()
      unsent.isTried = true
      const delivery = connection.call('deliver', [{ ...unsent.sending, mentions: unsent.mentions, ...content }], { endsWithLink: true })
      turn.end()
      const answer = await delivery
      if (isReached(answer)) return dataOrThrow(answer)
    }
  }

  private arrived(account: LocalAccount, sent: Message): Outcome {
    const { changes, copies, unsent } = account
    const isDropped = unsent.isDropped(sent.msgID)
    const known = unsent.remove(sent.msgID)
    if (isDropped) void changes.make({ call: 'revokeMessage', values: [sent.msgID] })
    if (isDropped || !known) return success(this.parts.fileCopies.fill(sent))
    // What the user has noted on it goes with it.
    const { localCustomData, localCustomInt } = known.message
    if (localCustomData) void changes.make({ call: 'setLocalCustomData', values: [sent.msgID, localCustomData] })
    if (localCustomInt) void changes.make({ call: 'setLocalCustomInt', values: [sent.msgID, localCustomInt] })
    const message = this.parts.fileCopies.keepOwn({ ...sent, localCustomData, localCustomInt }, known.message)
    copies.takeMessage(message)
    this.report(message)
    return success(message)
  }

  private refused({ unsent, copies }: LocalAccount, { message }: UnsentMessage, answer: Outcome): Outcome {
    const { msgID } = message
    const isWanted = unsent.get(msgID)?.message === message
    if (!isWanted) {
      void this.takeBackDropped() // an earlier attempt may have brought it there
      return answer
    }
    unsent.fail(msgID, copies.newestIn(conversationIDOf(message)))
    this.report(message, answer.code)
    return { ...answer, data: { ...message } }
  }

  private report(message: Message, code = 0) {
    this.parts.events.fire('outgoing', structuredClone(message), code)
    this.parts.tell(conversationIDOf(message))
  }

  /** Sends the files ahead, those of merged messages too. */
  private async ready({ content, merged = [], forwardOf }: Saying, report: (percent: number) => void): Promise<Saying> {
    const { files, uploads } = this.parts
    const ready: Saying = { content: await files.sendAhead(content, (list) => uploads.upload(list, report)), merged: [], forwardOf }
    for (const part of merged) ready.merged!.push(typeof part === 'string' ? part : { ...part, ...(await this.ready(part, report)) })
    return ready
  }
}
