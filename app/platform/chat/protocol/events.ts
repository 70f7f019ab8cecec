import type { Conversation } from './conversation'
import type { Leaving, Message } from './message'
import type { GroupChange, Member, Receipt, User, UserStatus } from './records'
import type { ElemType, ImageType } from './values'

export interface SessionEvents {
  /** From now on another account is held; '' for none. What this phone knows of it can be read at once, with or without a connection. */
  accountChanged(userID: string): void
  connecting(): void
  connected(): void
  connectFailed(code: number, desc: string): void
  /** The account has logged in on another device. */
  kickedOffline(): void
  userSigExpired(): void
  selfInfoUpdated(user: User): void
  userStatusChanged(statuses: UserStatus[]): void
}

export interface FriendEvents {
  added(): void
  deleted(): void
  infoChanged(): void
  blackListAdded(): void
  blackListDeleted(): void
}

export interface ConversationEvents {
  new: (list: Conversation[]) => void
  changed(list: Conversation[]): void
  totalUnreadChanged(count: number): void
  /** More has happened than could be told one by one: read the list again. */
  syncFinished(): void
}

export interface GroupEvents {
  infoChanged(groupID: string, changes: GroupChange[]): void
  membersInvited(groupID: string, operator: Member, members: Member[]): void
  membersKicked(groupID: string, operator: Member, members: Member[]): void
  membersEntered(groupID: string, members: Member[]): void
  memberLeft(groupID: string, member: Member): void
  joinRequest(groupID: string, member: Member, reason: string): void
  /** The group is no more. */
  dismissed(groupID: string): void
}

export interface DownloadProgress {
  msgID: string
  currentSize: number
  /** -1 when unknown. */
  totalSize: number
  isFinished: boolean
  isError: boolean
  errorCode: number
  errorDesc: string
  path: string
  elemType: ElemType
  imageType: ImageType
  isSnapshot: boolean
}

export interface MessageEvents {
  new: (message: Message) => void
  /** One of the account's own has set out, has arrived, or was refused; then the code says why. */
  outgoing(message: Message, code: number): void
  modified(message: Message): void
  /** More has happened than could be told one by one: read the open chats again. */
  missed(): void
  revoked(msgID: string): void
  deleted(msgIDs: string[]): void
  /** Messages are being taken back or deleted; without `how` they stay. */
  leaving(msgIDs: string[], how?: Leaving): void
  /** The service has refused what nobody waits for any more. */
  refused(desc: string): void
  c2cReceipts(receipts: Receipt[]): void
  groupReceipts(receipts: Receipt[]): void
  sendProgress(message: Message, percent: number): void
  downloadProgress(progress: DownloadProgress): void
}

/** What a phone that is not looking at the app is told about a new message. */
export interface PushMessage {
  msgID: string
  conversationID: string
  title: string
  desc: string
  ext: string
  androidSound: string
  androidOPPOChannelID: string
}

export interface PushEvents {
  received(push: PushMessage): void
}

export interface ChatEvents {
  session: SessionEvents
  friends: FriendEvents
  conversations: ConversationEvents
  groups: GroupEvents
  messages: MessageEvents
  push: PushEvents
}
