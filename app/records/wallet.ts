import { boolean, double, integer, list, money, record, text, type ValueOf } from './mapping'

export const WalletRecordRecords = record('WalletRecordRecords', {
  createTime: text,
  money,
  type: integer,
  typeText: text,
  usableMoney: money,
})
export type WalletRecordRecords = ValueOf<typeof WalletRecordRecords>

export const WalletRecordEntity = record('WalletRecordEntity', {
  hasNext: boolean,
  pages: integer,
  records: list(WalletRecordRecords),
  total: integer,
})
export type WalletRecordEntity = ValueOf<typeof WalletRecordEntity>

export const WithdrawalRecordsRecords = record('WithdrawalRecordsRecords', {
  createTime: text,
  statusText: text,
  withdrawAmount: double,
  withdrawStatus: double, // 0 under way, -1 failed, else paid
})
export type WithdrawalRecordsRecords = ValueOf<typeof WithdrawalRecordsRecords>

export const WithdrawalRecordsEntity = record('WithdrawalRecordsEntity', {
  hasNext: boolean,
  pages: integer,
  records: list(WithdrawalRecordsRecords),
  total: integer,
})
export type WithdrawalRecordsEntity = ValueOf<typeof WithdrawalRecordsEntity>

export const WithdrawInfoEntity = record('WithdrawInfoEntity', {
  alipayLogon: text,
  alipayAccount: text,
  alipayName: text,
  balance: double,
  ratioStr: text,
  serviceChargeRatio: double, // a fraction of the amount
  wechatPaymentCodePath: text,
  wechatPaymentCodeUrl: text,
  aliPaymentCodeUrl: text,
  withdrawMaxAmount: money,
  withdrawMinAmount: money,
})
export type WithdrawInfoEntity = ValueOf<typeof WithdrawInfoEntity>

export const WithdrawDetailRecords = record('WithdrawDetailRecords', {
  createTime: text,
  withdrawAmount: money,
  withdrawStatus: integer,
  withdrawStatusRemark: text,
  withdrawStatusText: text,
})
export type WithdrawDetailRecords = ValueOf<typeof WithdrawDetailRecords>

export const WithdrawDetailEntity = record('WithdrawDetailEntity', {
  hasNext: boolean,
  pages: integer,
  records: list(WithdrawDetailRecords),
  total: integer,
})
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
