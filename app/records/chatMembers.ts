import { boolean, id, integer, lazy, list, record, type Schema, text, type ValueOf } from './mapping'

/** The `userType` of the company's staff. */
export const staff = '7'

export const GroupUserListData = record('GroupUserListData', {
  tagType: text, // of staff: "1" 客服专员, "2" 客服, "3" 法务, "4" 业务员, "5" 法务助理, "6" 调解员
  isBillLading: text,
  isAllowCall: text,
  company: text,
  demandRemark: text,
  nickname: text,
  vipValidDate: text,
  vipTypeStr: text,
  agentMobile: text,
  userType: text, // `staff` for the company's staff; customers have other values
  vipType: text,
  outboundId: text,
  outboundMobile: text,
  agentId: text,
  id,
  upgradeSvipPrice: text,
  mobile: text,
  outboundNickname: text,
  upgradeZvipPrice: text,
  isAdminAcc: text,
  avatar: text,
  agentNickname: text,
  residueVipDay: text,
  userId: text,
})
export type GroupUserListData = ValueOf<typeof GroupUserListData>

/** The members of a group that belong to one category. */
export const GroupUserListEntity = record('GroupUserListEntity', {
  tagType: integer,
  categoryName: text,
  remark: text,
  list: list(GroupUserListData),
})
export type GroupUserListEntity = ValueOf<typeof GroupUserListEntity>

export const LegalScoreList = record('LegalScoreList', { content: text, userNickname: text, createTime: text })
export type LegalScoreList = ValueOf<typeof LegalScoreList>

/** Users' ratings of a member of staff, in per cent: attitude, speed, skill and the average. */
export const LegalScoreEntity = record('LegalScoreEntity', {
  scoreFw: integer,
  scoreXy: integer,
  scoreZy: integer,
  avgScore: integer,
  list: list(LegalScoreList),
})
export type LegalScoreEntity = ValueOf<typeof LegalScoreEntity>

/** A member of a consultation group. */
export const ConsultImUserEntity = record('ConsultImUserEntity', {
  avatar: text,
  id,
  isAdminAcc: text,
  isGag: text, // "1": muted
  memberRole: integer,
  mobile: text,
  nickname: text,
  cityAgentName: text,
  professionLevel: text,
  tagType: text, // of staff: "3" and "5" 法务, "4" 销售, else 同事
  userImNo: text,
  userType: text, // `staff` for the company's staff; customers have other values
  memberRoleKey: text, // "Owner" or "Admin"; ordinary members have other values
  isVip: boolean,
})
export type ConsultImUserEntity = ValueOf<typeof ConsultImUserEntity>

/** Someone who asks to join a consultation group. */
export const ApplyGroupInfoEntity = record('ApplyGroupInfoEntity', {
  avatar: text,
  nickname: text,
  userId: text, // the chat account
})
export type ApplyGroupInfoEntity = ValueOf<typeof ApplyGroupInfoEntity>

export const ImUserSearchEntity = record('ImUserSearchEntity', {
  id,
  userImNo: text,
  avatar: text,
  nickname: text,
  mobile: text,
  selected: boolean,
})
export type ImUserSearchEntity = ValueOf<typeof ImUserSearchEntity>

/** A department or a person of the organisation, with the entries below it. */
export const AddressBookItemEntity = record('AddressBookItemEntity', {
  agentLevel: integer,
  appId: id,
  avatar: text,
  children: list(lazy((): Schema<AddressBookItemEntity> => AddressBookItemEntity)).or([]),
  isOrg: boolean,
  leaderAccountId: id,
  nickName: text,
  orgId: id,
  orgName: text,
  orgParentId: id,
  orgPostType: integer,
  orgType: integer,
  phonenumber: text,
  userId: id,
  userImNo: text,
})
export interface AddressBookItemEntity extends ValueOf<typeof AddressBookItemEntity> {}
