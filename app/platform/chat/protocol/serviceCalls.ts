import type { Conversation } from './conversation'
import type { Content, Message } from './message'
import type {
  Application,
  ApplicationKey,
  Friend,
  FriendApplications,
  GroupResult,
  GroupSettings,
  Member,
  MemberQuery,
  Receipt,
  User,
  UserStatus,
} from './records'
import type { InviteResult, RecvOpt, Role } from './values'

// A call is a request to the chat service. Voice and video calls between users are in `callingService.ts`.

export interface UserCalls {
  getServerTime(): number
  getUsersInfo(userIDs: string[]): User[]
  /** Fails if more than 500 users are given. */
  getUserStatus(userIDs: string[]): UserStatus[]
  getFriendList(): Friend[]
  getBlackList(): Friend[]
  /** Leaves out users who are not friends. */
  getFriendsInfo(userIDs: string[]): Friend[]
  getFriendApplicationList(): FriendApplications
}

export interface ConversationCalls {
  /** Pass "0" for the first page. A returned `nextSeq` of "0" means that there are no more pages. */
  getConversationList(nextSeq: string, count: number): { nextSeq: string; list: Conversation[] }
  getConversation(conversationID: string): Conversation
  getTotalUnreadCount(): number
  pinConversation(conversationID: string, on: boolean): void
  /** An empty text clears the draft. */
  setConversationDraft(conversationID: string, text: string): void
  deleteConversation(conversationID: string): void
  /** Messages with a `seq` above `upTo` stay unread. Without `upTo`, all are marked as read. */
  markC2CRead(userID: string, upTo?: number): void
  markGroupRead(groupID: string, upTo?: number): void
  markAllRead(): void
}

export interface GroupCalls {
  getGroupsInfo(groupIDs: string[]): GroupResult[]
  setGroupInfo(settings: GroupSettings): void
  getGroupMemberList(
    groupID: string,
    filter: 'all',
    nextSeq: string,
    count?: number,
    offset?: number,
  ): { nextSeq: string; members: Member[] }
  getGroupMembersInfo(groupID: string, userIDs: string[]): Member[]
  searchGroupMembers(search: MemberQuery): Record<string, Member[]>
  setGroupMemberInfo(groupID: string, userID: string, nameCard: string): void
  /** 0 seconds unmute the member. */
  muteGroupMember(groupID: string, userID: string, seconds: number): void
  setGroupMemberRole(groupID: string, userID: string, role: Role): void
  kickGroupMember(groupID: string, userIDs: string[]): void
  inviteUserToGroup(groupID: string, userIDs: string[]): { userID: string; result: InviteResult }[]
  transferGroupOwner(groupID: string, userID: string): void
  quitGroup(groupID: string): void
  dismissGroup(groupID: string): void
  setGroupReceiveOpt(groupID: string, recvOpt: RecvOpt): void
  getGroupApplicationList(): Application[] | null
  acceptGroupApplication(application: ApplicationKey): void
  refuseGroupApplication(application: ApplicationKey): void
}

export interface OfflinePushInfo {
  title: string
  desc: string
  disablePush: boolean
  ext: string
  iOSSound: string
  androidSound: string
  ignoreIOSBadge: boolean
  androidOPPOChannelID: string
}

/** How a message is sent. Either `receiver` or `groupID` is empty. */
export interface Sending {
  id: string
  receiver: string
  groupID: string
  priority: 'normal' | 'default'
  /** Delivers the message only to users who are online, and does not store it. */
  onlineUserOnly: boolean
  needReadReceipt: boolean
  offlinePushInfo?: OfflinePushInfo
  cloudCustomData?: string
}

/** The content of a message, including what it merges or forwards. */
export interface MessageBody {
  content: Content
  /** The messages inside a merged message. */
  merged?: MergedPart[]
  /** The id of the original, if this message forwards another one. */
  forwardOf?: string
}

/** The id of a message, or its full content if the service does not have it yet. */
export type MergedPart = string | (MessageBody & { timestamp: number })

export interface OutgoingMessage extends Sending, MessageBody {
  /** The users that a text mentions. */
  mentions?: string[]
}

export interface HistoryQuery {
  userID?: string
  groupID?: string
  count: number
  direction: 'older' | 'newer'
  source: 'cloud' | 'local'
  /** The `seq` at which the page begins. -1 means the newest message or, in the direction `newer`, the oldest. */
  lastMsgSeq?: number
}

export interface HistoryPage {
  /** Newest first in the direction `older`, otherwise oldest first. */
  messageList: Message[]
  isFinished: boolean
}

export interface MessageSearch {
  conversationID: string
  keywords: string[]
  pageIndex: number
  pageSize: number
}

/** Describes a piece of a file. `size` is that of the whole file, `at` the offset of the piece, both in bytes. */
export interface FilePiece {
  uuid: string
  name: string
  type: string
  size: number
  at: number
}

export interface MessageCalls {
  /** Safe to repeat, because a duplicate is recognised by its id. */
  deliver(message: OutgoingMessage): Message
  /** Returns how many bytes the service has, and the URL once the file is complete. */
  putFile(piece: FilePiece, bytes: Uint8Array<ArrayBuffer>): { size: number; url: string }
  getHistoryMessageList(query: HistoryQuery): HistoryPage
  findMessages(msgIDs: string[]): Message[]
  searchLocalMessages(search: MessageSearch): { count: number; messages: Message[] }
  modifyMessage(message: Message): { code: number; message: Message }
  revokeMessage(msgID: string): void
  deleteMessages(msgIDs: string[]): void
  clearC2CHistory(userID: string): void
  clearGroupHistory(groupID: string): void
  setLocalCustomData(msgID: string, text: string): void
  /** 1 marks a voice message as played. */
  setLocalCustomInt(msgID: string, value: number): void
  translateText(texts: string[], language: string): Record<string, string>
  sendReadReceipts(msgIDs: string[]): void
  getReadReceipts(msgIDs: string[]): Receipt[]
  getGroupReadMembers(
    msgID: string,
    filter: 'read' | 'unread',
    nextSeq: number,
    count?: number,
  ): { members: Member[]; nextSeq: number; isFinished: boolean }
  downloadMergerMessage(msgID: string): Message[]
}

export interface PushCalls {
  /** Sets this phone's push token. An empty one stops its pushes. */
  setOfflineConfig(businessID: number, token: string): void
  /** No pushes are sent while the app is in the foreground. */
  setForeground(on: boolean): void
}

/** All calls to the service, made for the account that is logged in. */
export interface ServiceCalls extends UserCalls, ConversationCalls, GroupCalls, MessageCalls, PushCalls {}
