import { any, boolean, integer, record, text, type ValueOf } from './mapping'

/** The state of a group chat. */
export const VipExpireEntity = record('VipExpireEntity', {
  isShowTip: boolean,
  vipIsExpire: boolean,
  vipIsExpireStaff: boolean, // shows the warning that the membership has ended
  isGroupOwner: boolean,
  serviceUnread: boolean, // the work orders have unread news
  isNeedMediator: boolean,
  canSendMsg: boolean,
  expireTime: text,
  contractConfirmText: text,
  vipType: integer,
  businessDivisionType: integer, // 1 for groups with work orders, lawyer handover and mediation
  vipTypeText: text,
  announcementContent: text,
  cloudCustomData: any,
})
export type VipExpireEntity = ValueOf<typeof VipExpireEntity>

/** The state of a single chat. */
export const SingChatInfoEntity = record('SingChatInfoEntity', {
  status: text, // "1" the other user’s account is disabled
  hintMsg: text,
  isHideInput: boolean,
})
export type SingChatInfoEntity = ValueOf<typeof SingChatInfoEntity>

export const CustomDataUserData = record('CustomDataUserData', { tagType: text, userType: text })
export type CustomDataUserData = ValueOf<typeof CustomDataUserData>

/** The data that is attached to the user’s messages, as JSON text. */
export const CustomDataEntity = record('CustomDataEntity', { userData: CustomDataUserData })
export type CustomDataEntity = ValueOf<typeof CustomDataEntity>
