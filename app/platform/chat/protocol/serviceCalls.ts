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
  MemberSearch,
  Receipt,
  User,
  UserStatus,
} from './records'
import type { InviteResult, RecvOpt, Role } from './values'

export interface UserCalls {
  getServerTime(): number
  getUsersInfo(userIDs: string[]): User[]
  /** Of at most 500 users. */
  getUserStatus(userIDs: string[]): UserStatus[]
  getFriendList(): Friend[]
  getBlackList(): Friend[]
  /** Those of the users who are friends. */
  getFriendsInfo(userIDs: string[]): Friend[]
  getFriendApplicationList(): FriendApplications
}

export interface ConversationCalls {
  /** The first page stands at "0"; a `nextSeq` of "0" says that it was the last one. */
  getConversationList(nextSeq: string, count: number): { nextSeq: string; list: Conversation[] }
  getConversation(conversationID: string): Conversation
  getTotalUnreadCount(): number
  pinConversation(conversationID: string, on: boolean): void
  /** An empty text clears the draft. */
  setConversationDraft(conversationID: string, text: string): void
  deleteConversation(conversationID: string): void
  /** What has come after the message with that number stays unread. Without a number, all is read. */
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
  searchGroupMembers(search: MemberSearch): Record<string, Member[]>
  setGroupMemberInfo(groupID: string, userID: string, nameCard: string): void
  /** 0 seconds let the member speak again. */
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

/** How a message goes out. One of `receiver` and `groupID` is empty. */
export interface Sending {
  id: string
  receiver: string
  groupID: string
  priority: 'normal' | 'default'
  /** Reaches those who are connected now, and is kept nowhere. */
  onlineUserOnly: boolean
  needReadReceipt: boolean
  offlinePushInfo?: OfflinePushInfo
  cloudCustomData?: string
}

/** What a message says. */
export interface Saying {
  content: Content
  /** The messages that a merged one holds. */
  merged?: MergedPart[]
  /** The message whose content this one repeats. */
  forwardOf?: string
}

/** The id of a message, or the whole of one of the sender's own that has not reached the service. */
export type MergedPart = string | (Saying & { timestamp: number })

export interface OutgoingMessage extends Sending, Saying {
  /** The users that a text mentions. */
  mentions?: string[]
}

export interface HistoryQuery {
  userID?: string
  groupID?: string
  count: number
  direction: 'older' | 'newer'
  source: 'cloud' | 'local'
  /** The page begins with the message of this number; -1 for none. */
  lastMsgSeq?: number
}

export interface HistoryPage {
  /** An older page comes newest first, a newer page oldest first. */
  messageList: Message[]
  isFinished: boolean
}

export interface MessageSearch {
  conversationID: string
  keywords: string[]
  pageIndex: number
  pageSize: number
}

/** Where the next bytes of a file belong. */
export interface FilePiece {
  uuid: string
  name: string
  type: string
  size: number
  at: number
}

export interface MessageCalls {
  /** A message that comes a second time is recognised by its id. */
  deliver(message: OutgoingMessage): Message
  /** How much of the file is there; its address when it is whole. */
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
  /** Where this phone's pushes go. An empty token stops them. */
  setOfflineConfig(businessID: number, token: string): void
  /** Whether somebody is looking at the app. */
  setForeground(on: boolean): void
}

/** What the service does for the account that asks. */
export interface ServiceCalls extends UserCalls, ConversationCalls, GroupCalls, MessageCalls, PushCalls {}
