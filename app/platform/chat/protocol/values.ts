type ValueOf<T> = T[keyof T]

/** The kind of content of a message. */
export const ElemType = {
  none: 0,
  text: 1,
  custom: 2,
  image: 3,
  sound: 4,
  video: 5,
  file: 6,
  location: 7,
  face: 8,
  groupTips: 9,
  merged: 10,
} as const
export type ElemType = ValueOf<typeof ElemType>

export const ImageType = { original: 0, big: 1, small: 2 } as const
export type ImageType = ValueOf<typeof ImageType>

export const MessageStatus = { sending: 1, sent: 2, failed: 3, revoked: 6 } as const
export type MessageStatus = ValueOf<typeof MessageStatus>

export const ConversationType = { single: 1, group: 2 } as const
export type ConversationType = ValueOf<typeof ConversationType>

/** Who was mentioned: `me` alone, or everyone, with or without me. */
export const MentionType = { me: 1, everyone: 2, everyoneAndMe: 3 } as const
export type MentionType = ValueOf<typeof MentionType>

export const StatusType = { unknown: 0, online: 1, offline: 2 } as const
export type StatusType = ValueOf<typeof StatusType>

export const Role = { none: 0, member: 200, administrator: 300, owner: 400 } as const
export type Role = ValueOf<typeof Role>

export const GroupAddOpt = { closed: 0, approval: 1, automatic: 2 } as const
export type GroupAddOpt = ValueOf<typeof GroupAddOpt>

export const RecvOpt = { notify: 0, silent: 2 } as const
export type RecvOpt = ValueOf<typeof RecvOpt>

export const InviteResult = { failed: 0, joined: 1, alreadyMember: 2, waits: 3 } as const
export type InviteResult = ValueOf<typeof InviteResult>

export const ApplicationType = { join: 0, invite: 1, needsAdministrator: 2 } as const
export type ApplicationType = ValueOf<typeof ApplicationType>

export const HandleStatus = { open: 0, handled: 1 } as const
export type HandleStatus = ValueOf<typeof HandleStatus>

export const HandleResult = { refused: 0, accepted: 1 } as const
export type HandleResult = ValueOf<typeof HandleResult>

export const GroupTip = {
  joined: 1,
  invited: 2,
  left: 3,
  kicked: 4,
  administratorSet: 5,
  administratorUnset: 6,
  groupChanged: 7,
  memberChanged: 8,
} as const
export type GroupTip = ValueOf<typeof GroupTip>

export const GroupChangeType = {
  name: 1,
  introduction: 2,
  notice: 3,
  avatar: 4,
  owner: 5,
  customField: 6,
  allMuted: 8,
  receiveOption: 10,
  joinOption: 11,
} as const
export type GroupChangeType = ValueOf<typeof GroupChangeType>

/** The sender of the company's own messages. */
export const systemAccount = 'administrator'

/** The user id that mentions all members. */
export const everyoneUserID = '__kImSDK_MesssageAtALL__'

export const singleConversationID = (userID: string) => `c2c_${userID}`
export const groupConversationID = (groupID: string) => `group_${groupID}`
