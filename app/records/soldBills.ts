import { boolean, double, id, integer, list, record, text, type ValueOf } from './mapping'

export const BillUserInfo2Company = record('BillUserInfo2Company', {
  address: text,
  agentMobile: text,
  agentNickname: text,
  agentTenantType: integer,
  aid: id,
  avatar: text,
  businessScope: text,
  cityCode: text,
  cityName: text,
  companyName: text,
  createTime: text,
  creditCode: text,
  demandRemark: text,
  id,
  industryId: id,
  industryName: text,
  legalPerson: text,
  nickname: text,
  principal: text,
  principalMobile: text,
  provinceCode: text,
  provinceName: text,
  regTime: text,
  remark: text,
  resource: text,
  scaleId: id,
  scaleName: text,
  status: text,
  suid: text,
  uid: id,
  updateBy: text,
  updateTime: text,
})
export type BillUserInfo2Company = ValueOf<typeof BillUserInfo2Company>

export const BillUserInfo2VipRecordList = record('BillUserInfo2VipRecordList', {
  billLadingMoney: double,
  practicalMoney: double,
  residueVipDay: integer,
  vipType: text,
  vipTypeName: text,
  vipValidDateStr: text,
  isAllowUpgrade: boolean,
})
export type BillUserInfo2VipRecordList = ValueOf<typeof BillUserInfo2VipRecordList>

/** An account registered under a mobile number. */
export const BillUserInfo2Entity = record('BillUserInfo2Entity', {
  agentId: id,
  agentMobile: text,
  agentNickname: text,
  autherizedStatus: text,
  avatar: text,
  billLadingMoney: double,
  company: BillUserInfo2Company,
  demandRemark: text,
  id,
  isAdminAcc: text,
  isAllowCall: text,
  isBillLading: text,
  mobile: text,
  nickname: text,
  outboundId: id,
  outboundMobile: text,
  outboundNickname: text,
  practicalMoney: double,
  residueVipDay: integer,
  tagType: text,
  upgradeSvipPrice: double,
  upgradeZvipPrice: double,
  userAccountType: integer,
  userId: text,
  userType: text,
  userVipType: text,
  vipRecordList: list(BillUserInfo2VipRecordList),
  vipTypeStr: text,
  vipValidDate: text,
  vipValidDateStr: text,
})
export type BillUserInfo2Entity = ValueOf<typeof BillUserInfo2Entity>

export const SalePersonnelOutboundList = record('SalePersonnelOutboundList', { nickName: text, phonenumber: text, userId: id })
export type SalePersonnelOutboundList = ValueOf<typeof SalePersonnelOutboundList>

export const SalePersonnelAgentList = record('SalePersonnelAgentList', { nickName: text, phonenumber: text, userId: id })
export type SalePersonnelAgentList = ValueOf<typeof SalePersonnelAgentList>

/** The user's subordinates. */
export const SalePersonnelEntity = record('SalePersonnelEntity', {
  outboundList: list(SalePersonnelOutboundList),
  agentList: list(SalePersonnelAgentList),
})
export type SalePersonnelEntity = ValueOf<typeof SalePersonnelEntity>

/** The sale of a membership, submitted for review. */
export const BillLodingRows = record('BillLodingRows', {
  auditTime: text,
  avatar: text,
  createTime: text,
  id,
  nickname: text,
  remark: text,
  status: text, // "1" 待审核, "2" 已驳回, "3" 已提单, "4" 待补充
  userType: text, // "3" company
})
export type BillLodingRows = ValueOf<typeof BillLodingRows>

export const BillLodingEntity = record('BillLodingEntity', { rows: list(BillLodingRows), total: integer })
export type BillLodingEntity = ValueOf<typeof BillLodingEntity>

/** A chat account that the employees of the customer service share. */
export const SaffSeatImEntity = record('SaffSeatImEntity', {
  imAppId: id,
  seatId: text,
  serviceSeatType: integer,
  imAccountNo: text,
  imUserSig: text,
  imUserSigExpire: integer,
})
export type SaffSeatImEntity = ValueOf<typeof SaffSeatImEntity>
