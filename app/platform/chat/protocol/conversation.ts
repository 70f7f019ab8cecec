import type { Message } from './message'
import { type AtType, ConversationType, groupConversationID, type RecvOpt, singleConversationID } from './values'

export interface GroupAtInfo {
  seq: string
  atType: AtType
}

export interface Conversation {
  conversationID: string
  type: ConversationType
  /** The other person of a single chat. */
  userID: string | null
  groupID: string | null
  showName: string
  faceUrl: string
  lastMessage: Message | null
  unreadCount: number
  groupAtInfoList: GroupAtInfo[]
  draftText: string
  /** In seconds; 0 without a draft. */
  draftTimestamp: number
  recvOpt: RecvOpt
  isPinned: boolean
  /** The largest stands first. */
  orderKey: number
}

const conversationWith = (fields: Partial<Conversation> & Pick<Conversation, 'conversationID' | 'type'>): Conversation => ({
  userID: null,
  groupID: null,
  showName: '',
  faceUrl: '',
  lastMessage: null,
  unreadCount: 0,
  groupAtInfoList: [],
  draftText: '',
  draftTimestamp: 0,
  recvOpt: 0,
  isPinned: false,
  orderKey: 0,
  ...fields,
})

// Conversations as the app builds them, to open a chat of which no list has told: what is not given is empty.

export const newSingleConversation = (userID: string, about: Partial<Conversation> = {}) =>
  conversationWith({ conversationID: singleConversationID(userID), type: ConversationType.single, userID, ...about })

export const newGroupConversation = (groupID: string, about: Partial<Conversation> = {}) =>
  conversationWith({ conversationID: groupConversationID(groupID), type: ConversationType.group, groupID, ...about })

/** Whose it is stands in its id. */
export function newConversation(conversationID: string, about: Partial<Conversation> = {}) {
  const [, id = ''] = conversationID.split(/_(.*)/s)
  return conversationID === groupConversationID(id) ? newGroupConversation(id, about) : newSingleConversation(id, about)
}

/** Above every moment in milliseconds, so that pinned conversations stand first. */
export const pinnedKey = 1e14

type Place = Pick<Conversation, 'orderKey' | 'conversationID'>

/** Two conversations may have the same `orderKey`. */
const stepFrom = (one: Place, other: Place) =>
  other.orderKey - one.orderKey || (one.conversationID < other.conversationID ? -1 : Number(one.conversationID > other.conversationID))

const nameOf = ({ orderKey, conversationID }: Place) => `${orderKey}/${conversationID}`

/** The next conversations behind the place that `nextSeq` names: "0" at the beginning, and again when there are no more. */
export function pageOf<Row extends Place>(rows: Row[], nextSeq: string, count: number): { list: Row[]; nextSeq: string } {
  const [, key, conversationID = ''] = /^(.+?)\/(.*)$/s.exec(nextSeq) ?? []
  const place = key ? { orderKey: Number(key), conversationID } : null
  const rest = rows.filter((row) => !place || stepFrom(place, row) < 0).sort(stepFrom)
  const list = rest.slice(0, count)
  return { list, nextSeq: rest.length > count ? nameOf(list.at(-1)!) : '0' }
}
