import type { Conversation } from './conversation'
import type { Message, Removal } from './message'
import type { GroupChange, Member, Receipt, User, UserStatus } from './records'
import type { ElemType, ImageType } from './values'

export interface SessionEvents {
  /** Another account is open now, or none if `userID` is ''. Its local data can be read at once, even offline. */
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
  /** Events may have been missed: reload the conversation list. */
  syncFinished(): void
}

export interface GroupEvents {
  infoChanged(groupID: string, changes: GroupChange[]): void
  membersInvited(groupID: string, operator: Member, members: Member[]): void
  membersKicked(groupID: string, operator: Member, members: Member[]): void
  membersEntered(groupID: string, members: Member[]): void
  memberLeft(groupID: string, member: Member): void
  joinRequest(groupID: string, member: Member, reason: string): void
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
  /** The user's own message is being sent, has been delivered, or was refused. `code` is the reason of a refusal, otherwise 0. */
  outgoing(message: Message, code: number): void
  modified(message: Message): void
  /** Events may have been missed: reload open chats. */
  missed(): void
  revoked(msgID: string): void
  deleted(msgIDs: string[]): void
  /** Messages are being revoked or deleted. Without `how`, the service has refused to do so, and the messages stay. */
  leaving(msgIDs: string[], how?: Removal): void
  /** The service has refused a revoke or delete that was queued while offline. */
  refused(desc: string): void
  c2cReceipts(receipts: Receipt[]): void
  groupReceipts(receipts: Receipt[]): void
  sendProgress(message: Message, percent: number): void
  downloadProgress(progress: DownloadProgress): void
}

/** A notification of a new message, for a phone on which the app is not in the foreground. */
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
