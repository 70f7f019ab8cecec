import type { SignalGroup } from '../signal'
import { answered, type ChatAnswer, ChatCode, dataOf, failure } from './answer'
import type { OutgoingMessage, Sending } from './calls'
import type { Connection } from './connection'
import type { ChatEvents } from './events'
import type { Made, Making } from './making'
import { type Content, contentOf, conversationIDOf, type Message } from './message'
import type { Unsent } from './Unsent'
import { upload } from './uploads'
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

export class Sender {
  constructor(
    private readonly connection: Connection,
    private readonly making: Making,
    private readonly unsent: Unsent,
    private readonly events: SignalGroup<ChatEvents['messages']>,
    private readonly lastSeqOf: (conversationID: string) => number,
  ) {}

  /** The message is in the answer also when it could not be sent. */
  async send(sending: Sending): Promise<ChatAnswer<Message>> {
    const made = this.making.get(sending.id)
    if (!made) return failure(ChatCode.noSuchMessage, '消息不存在')
    const { id, receiver, groupID, onlineUserOnly, needReadReceipt, cloudCustomData = '' } = sending
    const message = {
      ...made.message,
      msgID: id,
      userID: receiver || null,
      groupID: groupID || null,
      needReadReceipt,
      cloudCustomData,
    }
    if (!onlineUserOnly) this.unsent.add(message, this.lastSeqOf(conversationIDOf(message)))
    const answer = await answered(async () => dataOf(await this.connection.call('deliver', [await this.outgoing(sending, made, message)])))
    if (answer.data) {
      this.making.forget(id)
      this.unsent.remove(id)
      return { ...answer, data: withOwnPaths(answer.data, message) }
    }
    this.unsent.fail(id)
    return { ...answer, data: { ...message, status: MessageStatus.failed } }
  }

  /**
   * A message that counted as failed may have arrived after all, its answer alone being lost. Then it is shown as sent;
   * when the user has given it up, and perhaps written it anew, it is taken back.
   */
  async settle() {
    const failed = this.unsent.failed()
    if (!failed.length) return
    const { data: arrived } = await this.connection.call('findMessages', [failed.map(({ message }) => message.msgID)])
    if (!arrived) return
    for (const { message, isDropped } of failed) {
      const sent = arrived.find(({ msgID }) => msgID === message.msgID)
      if (sent || isDropped) this.unsent.remove(message.msgID)
      if (sent && isDropped) void this.connection.call('revokeMessage', [sent.msgID])
      else if (sent) this.events.fire('modified', sent)
    }
  }

  private async outgoing(sending: Sending, { prepare, mentions, merged, forwardOf }: Made, message: Message): Promise<OutgoingMessage> {
    const content = await prepare?.((uploads) =>
      upload(this.connection, uploads, (percent) => this.events.fire('sendProgress', { ...message }, percent)),
    )
    return { ...sending, content: content ?? contentOf(message), mentions, merged, forwardOf }
  }
}
