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
