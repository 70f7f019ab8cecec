import { any, boolean, double, id, integer, list, map, record, text, type ValueOf } from './mapping'

export const UserLoginEntity = record('UserLoginEntity', {
  roleName: text,
  customUuid: text,
  userId: text,
  isVip: text,
  avatar: text,
  token: text,
  vipType: text,
  cityCode: text,
  vipValidDate: text,
  passwordIsNull: text,
  mobile: text,
  showRenew: text,
  provinceName: text,
  provinceCode: text,
  createTime: text,
  autherizedUserType: text, // "1" person, "2" lawyer, else company
  autherizedStatus: text, // "1" under review, "2" passed
  userType: text, // "2" lawyer
  tagType: text,
  email: text,
  isInitPassword: text,
  sex: text,
  myGroupTotal: integer,
  notReadNotifyingTotal: integer,
  suid: id,
  usableMoney: double, // in yuan
  cityName: text,
  orderTotal: integer,
  imToken: text, // for the chat service's offline push
  address: text,
  nickname: text,
  phoneNumber: text, // for display
  realPhoneNumber: text, // receives the SMS codes
  enableLogin: boolean, // login by SMS code is allowed
  exceedBind: boolean,
  isUpdatePass: boolean,
  loginInfo: map, // set after a login from another device
  isBoard: boolean,
  isbillLading: boolean,
  isMerchants: boolean, // works in investment promotion
  showReport: boolean,
  legalMenu: boolean,
  isTenant: boolean,
  isLegalBoard: boolean,
  isMediatorBoard: boolean,
  isRealname: boolean,
  enableLoginType: integer,
  roles: list(text),
  roleList: list(any),
  accessToken: text, // of WeChat, not of this app
  imUserSig: text,
  imUserSigExpire: text,
  imUserId: text,
  accessTokenExpire: integer, // of WeChat, not of this app
})
export type UserLoginEntity = ValueOf<typeof UserLoginEntity>

export const LoginHistoryEntity = record('LoginHistoryEntity', {
  avatar: text,
  mobile: text,
  nickName: text,
  isRecent: boolean, // the account that logged in last
})
export type LoginHistoryEntity = ValueOf<typeof LoginHistoryEntity>

export const NewTokenEntity = record('NewTokenEntity', {
  imAccountNo: text,
  imAccountSig: text,
  imAccountSigExpire: text,
})
export type NewTokenEntity = ValueOf<typeof NewTokenEntity>

/** The other person of a single chat. */
export const SingleChatUserEntity = record('SingleChatUserEntity', {
  userId: id,
  mobile: text,
  avatar: text,
  tagType: text,
  belongToAgency: text,
  nickName: text,
})
export type SingleChatUserEntity = ValueOf<typeof SingleChatUserEntity>

/** An uploaded file. */
export const UpdateImgEntity = record('UpdateImgEntity', {
  fileSize: integer,
  fileType: text,
  fileName: text,
  fileUrl: text,
})
export type UpdateImgEntity = ValueOf<typeof UpdateImgEntity>

/** The response to binding the account to WeChat. */
export const WechatBindEntity = record('WechatBindEntity', {
  accessToken: text,
  accessTokenExpire: text,
})
export type WechatBindEntity = ValueOf<typeof WechatBindEntity>

export const WechatBindInfoEntity = record('WechatBindInfoEntity', {
  isWxBind: boolean,
  wxNickname: text,
})
export type WechatBindInfoEntity = ValueOf<typeof WechatBindInfoEntity>
