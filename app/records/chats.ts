import { any, boolean, integer, record, text, type ValueOf } from './mapping'

/** The state of a group chat. */
export const VipExpireEntity = record('VipExpireEntity', {
  isShowTip: boolean,
  vipIsExpire: boolean,
  vipIsExpireStaff: boolean, // warns that the membership has ended
  isGroupOwner: boolean,
  serviceUnread: boolean, // news among the work orders
  isNeedMediator: boolean,
  canSendMsg: boolean,
  expireTime: text,
  contractConfirmText: text,
  vipType: integer,
  businessDivisionType: integer, // 1 has work orders, a lawyer and mediation
  vipTypeText: text,
  announcementContent: text,
  cloudCustomData: any,
})
export type VipExpireEntity = ValueOf<typeof VipExpireEntity>

/** The state of a single chat. */
export const SingChatInfoEntity = record('SingChatInfoEntity', {
  status: text, // "1" the other’s account is stopped
  hintMsg: text,
  isHideInput: boolean,
})
export type SingChatInfoEntity = ValueOf<typeof SingChatInfoEntity>

export const CustomDataUserData = record('CustomDataUserData', { tagType: text, userType: text })
export type CustomDataUserData = ValueOf<typeof CustomDataUserData>

/** What the user’s messages carry along, as JSON text. */
export const CustomDataEntity = record('CustomDataEntity', { userData: CustomDataUserData })
export type CustomDataEntity = ValueOf<typeof CustomDataEntity>
