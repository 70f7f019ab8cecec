import { dataOf } from '../../../../chat-kit/core/responses'
import { defaultConfig } from '../../../../chat-kit/models/KitChatConfig'
import { send, sendAgain } from '../../../../chat-kit/models/sending'
import { type Conversation, type CreatedMessage, chat, type MessageStatus } from '../../../../platform/chat'
import { customData } from '../../shared/customData'
import { pushExtension } from '../../shared/pushExtension'

const config = { ...defaultConfig, pushExtension, customData: customData.for }

/** A message that is ready to send. If one chat does not accept it, it can be sent to another. */
export class PreparedMessage {
  /** Ids of sent messages, by conversation. A retry keeps the id, so that the message can't arrive twice. */
  private readonly sentIds = new Map<string, string>()

  constructor(readonly created: CreatedMessage) {}

  async sendTo(conversation: Conversation): Promise<MessageStatus> {
    const { conversationID } = conversation
    const msgID = this.sentIds.get(conversationID)
    const status = msgID && (await sendAgain(msgID))
    if (status) return status

    const forwardedCopy = this.sentIds.size ? await dataOf(chat.createForward(this.created.id)) : null
    const messageToSend = forwardedCopy ?? this.created
    this.sentIds.set(conversationID, messageToSend.id)
    return send(messageToSend, conversation, config)
  }
}
