import { boolean, id, integer, list, pageOf, record, Schema, text, type ValueOf } from './mapping'

export const CustomerEntity = record('CustomerEntity', {
  dutyParagraph: text,
  queryClientType: text,
  endTime: text,
  suId: id,
  status: text,
  cityCode: text,
  isAddWechat: text,
  userIssue: text,
  intentionLevelStr: text,
  agentLevel: integer,
  address: text,
  distribution: text,
  remark: text,
  id,
  companyVo: text,
  companyName: text,
  userType: text,
  appUserNickName: text,
  provinceName: text,
  unSuId: text,
  createTime: text,
  orderByType: text,
  countOutboundApply: integer,
  appUid: text,
  mobile: text,
  updateTime: text,
  provinceCode: text,
  beginTime: text,
  billLadingStatusStr: text,
  signfiles: text,
  cityName: text,
  dutyCompanyName: text,
  clientType: text,
  intentionLevel: text,
  allowDelete: text,
  billLadingStatus: text,
  wechat: text,
  files: text,
  name: text,
  isOwn: text,
  allowStartOutbound: text,
  nickName: text,
  evidence: text,
})
export type CustomerEntity = ValueOf<typeof CustomerEntity>

export const IntendedCustomersRecords = record('IntendedCustomersRecords', {
  agentLevel: text,
  allowStartOutbound: integer,
  clientType: text,
  createTime: text,
  id,
  intentionLevel: text,
  isOwn: boolean,
  mobile: text,
  name: text,
  nickName: text,
  userType: text,
  /** "1" intended, "2" awaiting a visit, "3" deal made, "4" invalid. */
  status: text,
})
export type IntendedCustomersRecords = ValueOf<typeof IntendedCustomersRecords>

export const IntendedCustomersEntity = pageOf('IntendedCustomersEntity', IntendedCustomersRecords)
export type IntendedCustomersEntity = ValueOf<typeof IntendedCustomersEntity>

export const SeaCustomerRecords = record('SeaCustomerRecords', {
  address: text,
  agentLevel: integer,
  agentTenantType: integer,
  allowDelete: text,
  allowStartOutbound: text,
  appUid: text,
  appUserNickName: text,
  beginTime: text,
  billLadingStatus: text,
  billLadingStatusStr: text,
  cityCode: text,
  cityName: text,
  clientType: text,
  companyName: text,
  companyVo: text,
  countOutboundApply: integer,
  createTime: text,
  distribution: text,
  dutyCompanyName: text,
  dutyParagraph: text,
  endTime: text,
  evidence: text,
  id,
  intentionLevel: text,
  intentionLevelStr: text,
  isAddWechat: text,
  isOwn: text,
  mobile: text,
  name: text,
  nickName: text,
  orderByType: text,
  provinceCode: text,
  provinceName: text,
  queryClientType: text,
  remark: text,
  saleId: id,
  status: text,
  suId: id,
  unSuId: id,
  updateTime: text,
  userIssue: text,
  userType: text,
  wechat: text,
})
export type SeaCustomerRecords = ValueOf<typeof SeaCustomerRecords>

export const SeaCustomerEntity = pageOf('SeaCustomerEntity', SeaCustomerRecords)
export type SeaCustomerEntity = ValueOf<typeof SeaCustomerEntity>

/** The response to a search, which is either a page of customers or a plain array. */
export const FoundCustomers = new Schema<{ records: CustomerEntity[] }>('found customers', (json) => {
  const rows = Array.isArray(json) ? json : (json as { records?: unknown } | null)?.records
  return { records: list(CustomerEntity).fromJson(rows) ?? [] }
})
