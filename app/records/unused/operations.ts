import { double, id, integer, list, record, text, type ValueOf } from '../mapping'

export const OperateMonthDetailAddMemberPackageResDTOList = record('OperateMonthDetailAddMemberPackageResDTOList', {
  addMemberPackageType: text,
  addPackageMomRatio: text,
  addPackageProportion: text,
  addPackageQuantity: integer,
})
export type OperateMonthDetailAddMemberPackageResDTOList = ValueOf<typeof OperateMonthDetailAddMemberPackageResDTOList>

export const OperateMonthDetailAddMemberTypeResDTOList = record('OperateMonthDetailAddMemberTypeResDTOList', {
  addMemberType: text,
  addMomRatio: text,
  addProportion: text,
  addQuantity: integer,
})
export type OperateMonthDetailAddMemberTypeResDTOList = ValueOf<typeof OperateMonthDetailAddMemberTypeResDTOList>

export const OperateMonthDetailAddRenewalTypeResDTOList = record('OperateMonthDetailAddRenewalTypeResDTOList', {
  addMemberRenewalType: text,
  addRenewalMomRatio: text,
  addRenewalProportion: text,
  addRenewalQuantity: integer,
})
export type OperateMonthDetailAddRenewalTypeResDTOList = ValueOf<typeof OperateMonthDetailAddRenewalTypeResDTOList>

export const OperateMonthDetailMemberPackageResDTOList = record('OperateMonthDetailMemberPackageResDTOList', {
  proportion: text,
  quantity: integer,
  type: text,
})
export type OperateMonthDetailMemberPackageResDTOList = ValueOf<typeof OperateMonthDetailMemberPackageResDTOList>

export const OperateMonthDetailMemberResDTOList = record('OperateMonthDetailMemberResDTOList', {
  memberProportion: text,
  memberQuantity: integer,
  memberType: text,
})
export type OperateMonthDetailMemberResDTOList = ValueOf<typeof OperateMonthDetailMemberResDTOList>

export const OperateMonthDetailRenewalPackageResDTOList = record('OperateMonthDetailRenewalPackageResDTOList', {
  renewalQuantity: integer,
  renewalRate: text,
  renewalType: text,
})
export type OperateMonthDetailRenewalPackageResDTOList = ValueOf<typeof OperateMonthDetailRenewalPackageResDTOList>

export const OperateMonthDetailEntity = record('OperateMonthDetailEntity', {
  addMemberPackageResDTOList: list(OperateMonthDetailAddMemberPackageResDTOList),
  addMemberTypeResDTOList: list(OperateMonthDetailAddMemberTypeResDTOList),
  addRenewalTypeResDTOList: list(OperateMonthDetailAddRenewalTypeResDTOList),
  countAddUser: integer,
  countUserTotal: integer,
  expiredMember: integer,
  expiredMemberMomRatio: text,
  expiredMemberRate: text,
  expiredTotal: integer,
  expiredTotalRate: text,
  id,
  memberPackageResDTOList: list(OperateMonthDetailMemberPackageResDTOList),
  memberResDTOList: list(OperateMonthDetailMemberResDTOList),
  month: text,
  monthWaybillCount: double,
  renewalPackageResDTOList: list(OperateMonthDetailRenewalPackageResDTOList),
  waybillTotal: double,
})
export type OperateMonthDetailEntity = ValueOf<typeof OperateMonthDetailEntity>
