import { dataOf } from '../../../../chat-kit/core/answers'
import { defaultConfig } from '../../../../chat-kit/models/KitChatConfig'
import { send, sendAgain } from '../../../../chat-kit/models/sending'
import { type Conversation, type Created, chat, type MessageStatus } from '../../../../platform/chat'
import { customData } from '../../shared/customData'
import { pushExtension } from '../../shared/pushExtension'

const config = { ...defaultConfig, pushExtension, customData: customData.for }

/** A message for one chat, or for another where that one does not take it. */
export class ReadyMessage {
  /** What each chat was sent, by conversation. It may have arrived though nobody said so: the same one goes out again. */
  private readonly sent = new Map<string, string>()

  constructor(readonly created: Created) {}

  /** Answers what has become of it. */
  async sendTo(conversation: Conversation): Promise<MessageStatus> {
    const { conversationID } = conversation
    const msgID = this.sent.get(conversationID)
    const status = msgID && (await sendAgain(msgID))
    if (status) return status

    const copy = this.sent.size ? await dataOf(chat.createForward(this.created.id)) : null
    const created = copy ?? this.created
    this.sent.set(conversationID, created.id)
    return send(created, conversation, config)
  }
}
