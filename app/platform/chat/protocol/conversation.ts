import type { Message } from './message'
import { ConversationType, groupConversationID, type MentionType, type RecvOpt, singleConversationID } from './values'

export interface GroupAtInfo {
  seq: string
  atType: MentionType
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
  /** The sort key of the conversation list, highest first. */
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

// These functions create a conversation, for opening a chat that is in no loaded list. Fields that are not given are empty.

export const newSingleConversation = (userID: string, fields: Partial<Conversation> = {}) =>
  conversationWith({ conversationID: singleConversationID(userID), type: ConversationType.single, userID, ...fields })

export const newGroupConversation = (groupID: string, fields: Partial<Conversation> = {}) =>
  conversationWith({ conversationID: groupConversationID(groupID), type: ConversationType.group, groupID, ...fields })

/** Takes the user or group from the conversation id. */
export function newConversation(conversationID: string, fields: Partial<Conversation> = {}) {
  const [, id = ''] = conversationID.split(/_(.*)/s)
  return conversationID === groupConversationID(id) ? newGroupConversation(id, fields) : newSingleConversation(id, fields)
}

/** Added to the `orderKey` of pinned conversations. It exceeds any time in milliseconds, so that they come first. */
export const pinnedKey = 1e14

type SortKey = Pick<Conversation, 'orderKey' | 'conversationID'>

/** Conversations with the same `orderKey` are sorted by id. */
const compare = (a: SortKey, b: SortKey) =>
  b.orderKey - a.orderKey || (a.conversationID < b.conversationID ? -1 : Number(a.conversationID > b.conversationID))

const cursorOf = ({ orderKey, conversationID }: SortKey) => `${orderKey}/${conversationID}`

/** Returns the page after the cursor `nextSeq`. "0" stands for the first page and, in the result, for no more pages. */
export function pageAfterCursor<Row extends SortKey>(rows: Row[], nextSeq: string, count: number): { list: Row[]; nextSeq: string } {
  const [, key, conversationID = ''] = /^(.+?)\/(.*)$/s.exec(nextSeq) ?? []
  const cursor = key ? { orderKey: Number(key), conversationID } : null
  const rest = rows.filter((row) => !cursor || compare(cursor, row) < 0).sort(compare)
  const list = rest.slice(0, count)
  return { list, nextSeq: rest.length > count ? cursorOf(list.at(-1)!) : '0' }
}
