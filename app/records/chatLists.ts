import { id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

const group = { id, groupId: text, groupName: text, avatar: text, createTime: text, groupOwnerId: text }

export const AllGroupChatRecords = record('AllGroupChatRecords', group)
export type AllGroupChatRecords = ValueOf<typeof AllGroupChatRecords>

export const AllGroupChatEntity = pageOf('AllGroupChatEntity', AllGroupChatRecords)
export type AllGroupChatEntity = ValueOf<typeof AllGroupChatEntity>

/** A group on the user’s to-do list. */
export const ImGroupEntity = record('ImGroupEntity', group)
export type ImGroupEntity = ValueOf<typeof ImGroupEntity>

/** A group with messages that match a search. */
export const AllGroupHistoryRows = record('AllGroupHistoryRows', {
  avatar: text,
  id,
  msgCount: integer,
  toAccountId: text, // the group’s id in the chat service
  toNickName: text,
})
export type AllGroupHistoryRows = ValueOf<typeof AllGroupHistoryRows>

export const AllGroupHistoryEntity = record('AllGroupHistoryEntity', { rows: list(AllGroupHistoryRows), total: integer })
export type AllGroupHistoryEntity = ValueOf<typeof AllGroupHistoryEntity>

/** A single chat with messages that match a search. */
export const SingleChatList = record('SingleChatList', {
  avatar: text,
  fromAccountId: text,
  fromAppId: id,
  fromAvatar: text,
  fromNickname: text,
  msgCount: integer,
  nickname: text,
  toAccountId: text,
  toAppId: id,
})
export type SingleChatList = ValueOf<typeof SingleChatList>

export const SingleChatEntity = record('SingleChatEntity', { count: integer, list: list(SingleChatList) })
export type SingleChatEntity = ValueOf<typeof SingleChatEntity>

/** A group that both members of a single chat belong to. */
export const CommonGroupList = record('CommonGroupList', { id, groupId: text, groupName: text, groupAvatar: text })
export type CommonGroupList = ValueOf<typeof CommonGroupList>

export const CommonGroupEntity = record('CommonGroupEntity', { count: integer, list: list(CommonGroupList) })
export type CommonGroupEntity = ValueOf<typeof CommonGroupEntity>
