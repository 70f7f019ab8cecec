import type { ApplicationType, GroupAddOpt, GroupChangeType, HandleResult, HandleStatus, Role, StatusType } from './values'

export interface User {
  userID: string
  nickName: string
  faceUrl: string
  customInfo: { UserType?: string; TagType?: string }
}

export interface UserStatus {
  userID: string
  statusType: StatusType
}

export interface Friend {
  userID: string
  friendRemark: string
  profile: User
}

export interface FriendApplications {
  unreadCount: number
  list: User[]
}

export interface Group {
  groupID: string
  /** "Work", "Public", "Meeting" or "AVChatRoom". */
  groupType: string
  groupName: string
  faceUrl: string
  notification: string
  groupAddOpt: GroupAddOpt
  isAllMuted: boolean
  /** The user's own role, or 0 if the user is not a member. */
  role: Role
  memberCount: number
}

export interface GroupResult {
  code: number
  info: Group
}

/** A group's new settings: which group, and what changes. */
export type GroupSettings = Pick<Group, 'groupID' | 'groupType'> &
  Partial<Pick<Group, 'groupName' | 'notification' | 'groupAddOpt' | 'isAllMuted'>>

export interface GroupChange {
  type: GroupChangeType
  value: string
  key: string
  boolValue: boolean
  intValue: number
}

export interface Member {
  userID: string
  role: Role
  /** A time in seconds. If it is in the past, the member is not muted. */
  muteUntil: number
  nickName: string
  nameCard: string
  friendRemark: string
  faceUrl: string
}

export interface MemberQuery {
  groupIDs: string[]
  keywords: string[]
  userID: boolean
  nickName: boolean
  remark: boolean
  nameCard: boolean
}

export interface Application {
  groupID: string
  fromUser: string
  fromUserNickName: string
  fromUserFaceUrl: string
  /** The user to be admitted, whom `fromUser` may have invited. */
  toUser: string
  addTime: number
  requestMsg: string
  handledMsg: string
  type: ApplicationType
  handleStatus: HandleStatus
  handleResult: HandleResult
}

export type ApplicationKey = Pick<Application, 'groupID' | 'fromUser' | 'toUser' | 'addTime' | 'type'>

export interface Receipt {
  msgID: string
  /** In a single chat, the receiver of the message. */
  userID: string | null
  groupID: string | null
  readCount: number
  unreadCount: number
}
