import { any, double, id, list, pageOf, record, text, type ValueOf } from './mapping'

export const ExternalTaskNewRecords = record('ExternalTaskNewRecords', {
  address: text,
  agentMobile: text,
  agentNickname: text,
  /** "0" shows the button. The same applies to the next two fields. */
  allowDistBtn: text,
  allowFinishBtn: text,
  allowSignBtn: text,
  /** The quoted price. */
  bidPeice: double,
  cityCode: text,
  cityName: text,
  clientMobile: text,
  clientName: text,
  createTime: text,
  datums: list(any),
  followPer: text,
  id,
  intentionLevel: text,
  intentionLevelStr: text,
  isSignUser: text,
  outboundMobile: text,
  outboundNickname: text,
  outboundSuid: any,
  provinceCode: text,
  provinceName: text,
  rejectRemark: text,
  remark: text,
  /** The customer's id. */
  scId: id,
  startTime: text,
  status: text,
  /** "0" awaiting assignment, "2" visiting, "1" and "3" ended. */
  statusAs: text,
  statusStr: text,
  suId: id,
  updateBy: text,
  updateTime: any,
  userIssue: text,
  userType: text,
})
export type ExternalTaskNewRecords = ValueOf<typeof ExternalTaskNewRecords>

export const ExternalTaskNewEntity = pageOf('ExternalTaskNewEntity', ExternalTaskNewRecords)
export type ExternalTaskNewEntity = ValueOf<typeof ExternalTaskNewEntity>

export const OutBoundDetailDatums = record('OutBoundDetailDatums', { id, fileName: text, fileUrl: text })
export type OutBoundDetailDatums = ValueOf<typeof OutBoundDetailDatums>

export const OutBoundDetailEntity = record('OutBoundDetailEntity', {
  id,
  suId: id,
  agentNickname: text,
  scId: id,
  userType: text,
  clientName: text,
  outboundSuid: id,
  outboundNickname: text,
  status: text,
  createTime: text,
  startTime: text,
  followPer: text,
  intentionLevel: text,
  intentionLevelStr: text,
  rejectRemark: text,
  bidPeice: double,
  isSignUser: text,
  remark: text,
  provinceCode: text,
  provinceName: text,
  cityCode: text,
  cityName: text,
  address: text,
  datums: list(OutBoundDetailDatums),
})
export type OutBoundDetailEntity = ValueOf<typeof OutBoundDetailEntity>

export const OutBoundManagerEntity = record('OutBoundManagerEntity', { userId: id, nickName: text, phonenumber: text, name: text })
export type OutBoundManagerEntity = ValueOf<typeof OutBoundManagerEntity>
