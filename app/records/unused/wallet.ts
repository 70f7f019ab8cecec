import { boolean, double, integer, list, money, pageOf, record, text, type ValueOf } from '../mapping'

export const WithdrawDetailRecords = record('WithdrawDetailRecords', {
  createTime: text,
  withdrawAmount: money,
  withdrawStatus: integer,
  withdrawStatusRemark: text,
  withdrawStatusText: text,
})
export type WithdrawDetailRecords = ValueOf<typeof WithdrawDetailRecords>

export const WithdrawDetailEntity = pageOf('WithdrawDetailEntity', WithdrawDetailRecords)
export type WithdrawDetailEntity = ValueOf<typeof WithdrawDetailEntity>

export const WithdrawAmountInfoEntity = record('WithdrawAmountInfoEntity', { serviceCharge: double, withdrawAmount: double })
export type WithdrawAmountInfoEntity = ValueOf<typeof WithdrawAmountInfoEntity>

export const IncomeRecords = record('IncomeRecords', {
  brokerageAmount: double,
  brokerageKind: integer,
  brokerageKindText: text,
  createTime: text,
  name: text,
})
export type IncomeRecords = ValueOf<typeof IncomeRecords>

export const IncomeEntity = record('IncomeEntity', {
  hasNext: boolean,
  monthBrokerageAmount: double,
  pages: integer,
  records: list(IncomeRecords),
  total: integer,
})
export type IncomeEntity = ValueOf<typeof IncomeEntity>

export const IncomeRecordEntity = record('IncomeRecordEntity', {
  monthBrokerageAmount: double,
  pendingWithdrawalAmount: double,
  todayBrokerageAmount: double,
  totalBrokerageAmount: double,
})
export type IncomeRecordEntity = ValueOf<typeof IncomeRecordEntity>
