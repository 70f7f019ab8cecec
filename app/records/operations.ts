import { double, integer, record, text, type ValueOf } from './mapping'

export const OperationsTotalEntity = record('OperationsTotalEntity', {
  countExpiredTotal: integer,
  countMemberTotal: integer,
  countUserTotal: integer,
  countWaybillTotal: double,
})
export type OperationsTotalEntity = ValueOf<typeof OperationsTotalEntity>

export const OperationsDetailEntity = record('OperationsDetailEntity', {
  countExpiredTotal: integer,
  countMemberTotal: integer,
  countUserTotal: integer,
  countWaybillTotal: double,
  month: text,
})
export type OperationsDetailEntity = ValueOf<typeof OperationsDetailEntity>

export const OperationsTotalReportEntity = record('OperationsTotalReportEntity', {
  expiredTotal: integer,
  expiredTotalRate: text,
  memberProportion: text,
  memberQuantity: integer,
  memberType: text,
  proportion: text,
  quantity: integer,
  renewalQuantity: integer,
  renewalRate: text,
  renewalType: text,
  type: text,
  userTotal: integer,
  waybillTotal: double,
})
export type OperationsTotalReportEntity = ValueOf<typeof OperationsTotalReportEntity>

/** Fields that begin with "add" or "expiredMember", countAddUser and monthWaybillCount are monthly figures, the others totals. */
export const OperationsMonthDetailReportEntity = record('OperationsMonthDetailReportEntity', {
  addMemberPackageType: text,
  addMemberRenewalType: text,
  addMemberType: text,
  addMomRatio: text,
  addPackageMomRatio: text,
  addPackageProportion: text,
  addPackageQuantity: integer,
  addProportion: text,
  addQuantity: integer,
  addRenewalMomRatio: text,
  addRenewalProportion: text,
  addRenewalQuantity: integer,
  countAddUser: integer,
  expiredMember: integer,
  expiredMemberMomRatio: text,
  expiredMemberRate: text,
  expiredTotal: integer,
  expiredTotalRate: text,
  memberProportion: text,
  memberQuantity: integer,
  memberType: text,
  month: text,
  monthWaybillCount: double,
  proportion: text,
  quantity: integer,
  renewalQuantity: integer,
  renewalRate: text,
  renewalType: text,
  type: text,
  userTotal: integer,
  waybillTotal: double,
})
export type OperationsMonthDetailReportEntity = ValueOf<typeof OperationsMonthDetailReportEntity>
