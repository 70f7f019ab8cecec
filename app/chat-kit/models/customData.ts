import { type Message, MessageStatus } from '../../platform/chat'
import { isObject } from '../../records/mapping'
import { readJsonObject } from '../../services/readJsonObject'
import { getMessageSummary } from './messageTexts'

/** The quoted message, as stored in a reply. */
export interface MessageReply {
  messageID: string
  /** A `RepliedMessageAbstract` as JSON. */
  messageAbstract: string
  messageSender: string
  messageType: number
  version: 1
}

interface RepliedMessageAbstract {
  summary: string
  elemType: number
  msgID: string
  timestamp: number
  seq: string
}

/** Data of a message that only this user sees, on all devices. */
interface LocalCustomData {
  url: string | null
  image: string | null
  title: string | null
  description: string | null
  translatedText: string | null
}

const textOr = <Fallback>(value: unknown, fallback: Fallback) => (typeof value === 'string' ? value : fallback)

/** The quoted message of a reply; null for any other message. */
export function readQuote({ cloudCustomData }: Pick<Message, 'cloudCustomData'>): MessageReply | null {
  const { messageReply: reply } = readJsonObject(cloudCustomData) ?? {}
  if (!isObject(reply) || typeof reply.messageAbstract !== 'string' || typeof reply.messageID !== 'string') return null
  return {
    messageID: reply.messageID,
    messageAbstract: reply.messageAbstract,
    messageSender: textOr(reply.messageSender, ''),
    messageType: Number(reply.messageType) || 0,
    version: 1,
  }
}

export function createQuote(message: Message): MessageReply {
  const { elemType, msgID, timestamp, seq, nickName, sender } = message
  const abstract: RepliedMessageAbstract = { summary: getMessageSummary(message), elemType, msgID, timestamp, seq }
  return {
    messageID: msgID,
    messageAbstract: JSON.stringify(abstract),
    messageSender: nickName || sender,
    messageType: elemType,
    version: 1,
  }
}

/** Null if `msgID` or `seq` is missing, because the quoted message can't be found without them. */
export function readQuoteAbstract({ messageAbstract }: Pick<MessageReply, 'messageAbstract'>): RepliedMessageAbstract | null {
  const { summary, elemType, msgID, timestamp, seq } = readJsonObject(messageAbstract) ?? {}
  if (typeof msgID !== 'string' || typeof seq !== 'string' || !msgID || !seq) return null
  return { summary: textOr(summary, ''), elemType: Number(elemType) || 0, msgID, timestamp: Number(timestamp) || 0, seq }
}

/** Who has revoked a message, or null. Either `status` or `cloudCustomData` says that it was revoked. */
export function revokedBy({ status, cloudCustomData }: Pick<Message, 'status' | 'cloudCustomData'>): 'sender' | 'administrator' | null {
  const { isRevoke, revokeByAdmin } = readJsonObject(cloudCustomData) ?? {}
  if (status !== MessageStatus.revoked && isRevoke !== true) return null
  return revokeByAdmin === true ? 'administrator' : 'sender'
}

export function readLocalData({ localCustomData }: Pick<Message, 'localCustomData'>): LocalCustomData {
  const { url, image, title, description, translatedText } = readJsonObject(localCustomData) ?? {}
  return {
    url: textOr(url, null),
    image: textOr(image, null),
    title: textOr(title, null),
    description: textOr(description, null),
    translatedText: textOr(translatedText, null),
  }
}

/** Sent in single chats, see `customDataFor`. Tells the app of the other user that this one can show typing notices. */
export const typingSupportData = JSON.stringify({ messageFeature: { needTyping: 1, version: 1 } })

export function canShowTyping({ cloudCustomData }: Pick<Message, 'cloudCustomData'>): boolean {
  const { messageFeature: feature } = readJsonObject(cloudCustomData) ?? {}
  return isObject(feature) && feature.needTyping === 1
}

export const typingStatus = (isTyping: boolean) =>
  JSON.stringify({
    businessID: 'user_typing_status',
    typingStatus: isTyping ? 1 : 0,
    userAction: 14,
    version: 0,
    actionParam: isTyping ? 'EIMAMSG_InputStatus_Ing' : 'EIMAMSG_InputStatus_End',
  })

/** Whether a typing notice says that the sender is typing; null for any other message. */
export function readTypingNotice({ customElem, groupID }: Pick<Message, 'customElem' | 'groupID'>): boolean | null {
  if (groupID || !customElem) return null
  const { businessID, typingStatus, userAction, actionParam } = readJsonObject(customElem.data) ?? {}
  if (businessID !== 'user_typing_status') return null
  if (typingStatus !== undefined && typingStatus !== null) return typingStatus === 1
  return userAction === 14 && actionParam === 'EIMAMSG_InputStatus_Ing'
}

/** Whether a received message belongs to the chat: it is no typing notice, and the service has stored it under a `seq`. */
export const isChatMessage = (message: Message) => message.seq !== '' && readTypingNotice(message) === null
