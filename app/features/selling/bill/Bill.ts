import { runInAction } from 'mobx'
import type { BillDictEntity } from '../../../records/configuration'
import type { EvidenceLibTypeEntity } from '../../../records/evidence'
import type { SuperiorEntity, VipGoodsResVoList } from '../../../records/membershipGoods'
import type {
  BillUserInfo2Entity,
  BillUserInfo2VipRecordList,
  SalePersonnelAgentList,
  SalePersonnelOutboundList,
} from '../../../records/soldBills'
import type { SentFile } from '../../../services/uploads/SentFile'

/** A new membership, or more than the one that the customer has. */
export type Kind = 'opening' | 'upgrade'

export interface ContractGroup {
  group: EvidenceLibTypeEntity
  files: SentFile[]
}

/** The line whose sales the superiors share in, and where the head office may collect the payment. */
export const directLine = '8'
export const mobileLength = 11

/** All that a salesperson fills in. What is there for both kinds stands once. */
export const emptyBill = {
  mobile: '',
  /** The number under which the account was found. */
  customer: '',
  account: null as BillUserInfo2Entity | null,
  membership: null as BillUserInfo2VipRecordList | null,
  salesperson: null as SalePersonnelAgentList | null,
  outbound: null as SalePersonnelOutboundList | null,
  followPer: '',
  /** In place of those whom the platform names. */
  supervisor: null as SuperiorEntity | null,
  director: null as SuperiorEntity | null,
  line: null as BillDictEntity | null,
  openingGoods: null as VipGoodsResVoList | null,
  upgradeGoods: null as VipGoodsResVoList | null,
  openingDays: true,
  upgradeDays: true,
  openingGifts: true,
  upgradeGifts: true,
  openingGiveType: null as string | null,
  upgradeGiveType: null as string | null,
  isPaidToHeadOffice: false,
  /** The head office has just been chosen to collect the payment, and nothing was computed since. */
  isFeeWaived: false,
  vouchers: [] as SentFile[],
  amount: '',
  contracts: [] as ContractGroup[],
}
export type Bill = typeof emptyBill
export type Field = keyof Bill

/** What a field hangs on: when one of these changes, it begins anew. */
const hangsOn: Partial<Record<Field, Field[]>> = {
  account: ['customer'],
  membership: ['account'],
  salesperson: ['customer'],
  outbound: ['customer'],
  followPer: ['customer'],
  supervisor: ['account', 'salesperson', 'line'],
  director: ['account', 'salesperson', 'line'],
  line: ['customer'],
  openingGoods: ['account', 'line'],
  upgradeGoods: ['membership', 'line'],
  openingDays: ['openingGoods'],
  upgradeDays: ['upgradeGoods'],
  openingGifts: ['openingGoods'],
  upgradeGifts: ['upgradeGoods'],
  openingGiveType: ['openingGoods', 'amount'],
  upgradeGiveType: ['upgradeGoods', 'amount'],
  isPaidToHeadOffice: ['account'],
  isFeeWaived: ['isPaidToHeadOffice', 'openingGoods', 'amount'],
  vouchers: ['account'],
  amount: ['customer'],
  contracts: ['customer'],
}

/** Fills in a field, and lets what hangs on it begin anew. */
export function fillIn<F extends Field>(bill: Bill, field: F, value: Bill[F]) {
  runInAction(() => {
    bill[field] = value
    for (const other of Object.keys(hangsOn) as Field[]) if (hangsOn[other]!.includes(field)) fillIn(bill, other, emptyBill[other])
  })
}

export const isSameMembership = (one: BillUserInfo2VipRecordList | null, other: BillUserInfo2VipRecordList) =>
  one?.vipType === other.vipType && one.vipValidDateStr === other.vipValidDateStr

/** What was chosen earlier is taken as it is by now, and given up where it is not offered any more. */
export function renew<F extends 'membership' | 'openingGoods' | 'upgradeGoods'>(bill: Bill, field: F, now: Bill[F] | undefined) {
  if (now) bill[field] = now
  else if (bill[field]) fillIn(bill, field, emptyBill[field])
}

/**
 * The accounts of the number that stands there have come. Those of the same customer change nothing; another customer's
 * bill begins anew. What was filled in before there was any customer belongs to the first.
 */
export function takeAccounts(bill: Bill, accounts: BillUserInfo2Entity[]) {
  const { mobile, customer, account } = bill
  const [first] = accounts
  const known = accounts.find(({ id }) => id === account?.id)
  if (!first) return
  if (!customer) Object.assign(bill, { customer: mobile, account: first })
  else if (customer === mobile && known) {
    bill.account = known
    renew(
      bill,
      'membership',
      known.vipRecordList?.find((one) => isSameMembership(bill.membership, one)),
    )
  } else {
    if (customer !== mobile) fillIn(bill, 'customer', mobile)
    fillIn(bill, 'account', first)
  }
}

/** Nobody, while another number is being typed. */
export const accountOf = ({ mobile, customer, account }: Bill) => (mobile === customer ? account : null)

export const isDirect = ({ line }: Bill) => line?.dictValue === directLine
