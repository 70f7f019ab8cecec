import { any, boolean, id, integer, list, pageOf, record, text, type ValueOf } from './mapping'

export const BusinessDivisionChildren = record('BusinessDivisionChildren', { dictValue: integer, dictLabel: text })
export type BusinessDivisionChildren = ValueOf<typeof BusinessDivisionChildren>

export const BusinessDivisionEntity = record('BusinessDivisionEntity', {
  dictValue: integer,
  dictLabel: text,
  expanded: boolean.or(true),
  children: list(BusinessDivisionChildren),
})
export type BusinessDivisionEntity = ValueOf<typeof BusinessDivisionEntity>

export const DealListNewRecordsUserVipList = record('DealListNewRecordsUserVipList', {
  businessDivisionType: integer,
  createTime: text,
  endDate: text,
  productLineType: integer,
  residueVipDay: integer,
  saleNickName: text,
  isContractConfirm: integer,
  salePhonenumber: text,
  startDate: text,
  vipType: integer,
})
export type DealListNewRecordsUserVipList = ValueOf<typeof DealListNewRecordsUserVipList>

export const DealListNewRecords = record('DealListNewRecords', {
  avatar: text,
  cityName: text,
  clientId: any,
  mobile: text,
  nickname: text,
  provinceName: text,
  status: text,
  userId: id,
  userType: text,
  userVipList: list(DealListNewRecordsUserVipList),
})
export type DealListNewRecords = ValueOf<typeof DealListNewRecords>

export const DealListNewEntity = pageOf('DealListNewEntity', DealListNewRecords)
export type DealListNewEntity = ValueOf<typeof DealListNewEntity>

export const DealListParamUserTypeResList = record('DealListParamUserTypeResList', { dictLabel: text, dictValue: text })
export type DealListParamUserTypeResList = ValueOf<typeof DealListParamUserTypeResList>

export const DealListParamUserVipTypeResList = record('DealListParamUserVipTypeResList', { dictLabel: text, dictValue: text })
export type DealListParamUserVipTypeResList = ValueOf<typeof DealListParamUserVipTypeResList>

export const DealListParamEntity = record('DealListParamEntity', {
  userTypeResList: list(DealListParamUserTypeResList),
  userVipTypeResList: list(DealListParamUserVipTypeResList),
})
export type DealListParamEntity = ValueOf<typeof DealListParamEntity>
