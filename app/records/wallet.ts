import { double, integer, money, pageOf, record, text, type ValueOf } from './mapping'

export const WalletRecordRecords = record('WalletRecordRecords', {
  createTime: text,
  money,
  type: integer,
  typeText: text,
  usableMoney: money,
})
export type WalletRecordRecords = ValueOf<typeof WalletRecordRecords>

export const WalletRecordEntity = pageOf('WalletRecordEntity', WalletRecordRecords)
export type WalletRecordEntity = ValueOf<typeof WalletRecordEntity>

export const WithdrawalRecordsRecords = record('WithdrawalRecordsRecords', {
  createTime: text,
  statusText: text,
  withdrawAmount: double,
  withdrawStatus: double, // 0 pending, -1 failed, else paid
})
export type WithdrawalRecordsRecords = ValueOf<typeof WithdrawalRecordsRecords>

export const WithdrawalRecordsEntity = pageOf('WithdrawalRecordsEntity', WithdrawalRecordsRecords)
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
