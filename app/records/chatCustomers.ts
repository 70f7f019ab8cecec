import { boolean, id, integer, list, record, text, type ValueOf } from './mapping'

export const ImUserDetail2Company = record('ImUserDetail2Company', {
  businessScope: text,
  cityName: text,
  companyName: text,
  creditCode: text,
  industryName: text,
  legalPerson: text,
  principal: text,
  principalMobile: text,
  provinceName: text,
  resource: text, // URL of the image of the business licence
  scaleName: text,
})
export type ImUserDetail2Company = ValueOf<typeof ImUserDetail2Company>

export const ImUserDetail2RelationManagerList = record('ImUserDetail2RelationManagerList', { accountName: text, name: text, phone: text })
export type ImUserDetail2RelationManagerList = ValueOf<typeof ImUserDetail2RelationManagerList>

const contractFile = {
  createTime: text,
  datumStatus: integer,
  groupId: id,
  groupingName: text,
  id,
  isUnread: boolean,
  originalName: text,
  remark: text,
  resources: text,
  tableId: id,
  type: text,
  userSee: integer,
}

export const ImUserDetail2SignfilesFiles = record('ImUserDetail2SignfilesFiles', contractFile)
export type ImUserDetail2SignfilesFiles = ValueOf<typeof ImUserDetail2SignfilesFiles>

export const ImUserDetail2SignfilesFileGroupsValue = record('ImUserDetail2SignfilesFileGroupsValue', contractFile)
export type ImUserDetail2SignfilesFileGroupsValue = ValueOf<typeof ImUserDetail2SignfilesFileGroupsValue>

export const ImUserDetail2SignfilesFileGroups = record('ImUserDetail2SignfilesFileGroups', {
  key: text,
  value: list(ImUserDetail2SignfilesFileGroupsValue),
})
export type ImUserDetail2SignfilesFileGroups = ValueOf<typeof ImUserDetail2SignfilesFileGroups>

export const ImUserDetail2Signfiles = record('ImUserDetail2Signfiles', {
  createTime: text,
  fileGroups: list(ImUserDetail2SignfilesFileGroups),
  files: list(ImUserDetail2SignfilesFiles),
  groupId: id,
  grouping: text, // the contract’s name
  isUnread: boolean,
})
export type ImUserDetail2Signfiles = ValueOf<typeof ImUserDetail2Signfiles>

export const ImUserDetail2VipInfoList = record('ImUserDetail2VipInfoList', {
  residueVipDay: integer,
  vipType: integer,
  vipTypeName: text,
  vipValidDateStr: text,
})
export type ImUserDetail2VipInfoList = ValueOf<typeof ImUserDetail2VipInfoList>

export const ImUserDetail2Entity = record('ImUserDetail2Entity', {
  accountNo: id,
  agentId: id,
  avatar: text,
  cityName: text,
  company: ImUserDetail2Company,
  id,
  mobile: text,
  nickname: text,
  provinceName: text,
  relationManagerList: list(ImUserDetail2RelationManagerList),
  residueVipDay: integer,
  sex: text,
  signfiles: list(ImUserDetail2Signfiles),
  userType: text, // "3" company
  userTypeInfo: text,
  vipInfoList: list(ImUserDetail2VipInfoList),
  vipType: text,
  vipTypeInfo: text,
  vipValidDate: text,
})
export type ImUserDetail2Entity = ValueOf<typeof ImUserDetail2Entity>

/** A membership that the customer bought. */
export const VipOrderDetailEntity = record('VipOrderDetailEntity', {
  createTime: text,
  endDate: text,
  startDate: text,
  vipDay: integer,
  vipStatus: integer,
  vipStatusText: text,
  vipType: integer,
  vipTypeText: text,
})
export type VipOrderDetailEntity = ValueOf<typeof VipOrderDetailEntity>
