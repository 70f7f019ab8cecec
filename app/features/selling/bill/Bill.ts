import { action } from 'mobx'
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
import type { Field } from '../../../ui/forms/Field'
import type { Form } from '../../../ui/forms/Form'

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
export interface Bill {
  kind: Kind
  mobile: string
  /** The number under which the account was found. */
  customer: string
  account: BillUserInfo2Entity | null
  membership: BillUserInfo2VipRecordList | null
  salesperson: SalePersonnelAgentList | null
  outbound: SalePersonnelOutboundList | null
  followPer: string
  /** In place of those whom the platform names. */
  supervisor: SuperiorEntity | null
  director: SuperiorEntity | null
  line: BillDictEntity | null
  openingGoods: VipGoodsResVoList | null
  upgradeGoods: VipGoodsResVoList | null
  openingDays: boolean
  upgradeDays: boolean
  openingGifts: boolean
  upgradeGifts: boolean
  openingGiveType: string | null
  upgradeGiveType: string | null
  isPaidToHeadOffice: boolean
  /** The head office has just been chosen to collect the payment, and nothing was computed since. */
  isFeeWaived: boolean
  vouchers: SentFile[]
  amount: string
  contracts: ContractGroup[]
}
export type BillForm = Form<{ [Name in keyof Bill]: Field<Bill[Name]> }>

export const isSameMembership = (one: BillUserInfo2VipRecordList | null, other: BillUserInfo2VipRecordList) =>
  one?.vipType === other.vipType && one.vipValidDateStr === other.vipValidDateStr

/** What was chosen earlier is taken as it is by now, and given up where it is not offered any more. */
export function renew<F extends 'membership' | 'openingGoods' | 'upgradeGoods'>({ values, set }: BillForm, field: F, now?: Bill[F]) {
  if (now) values[field] = now
  else set(field, null)
}

/**
 * The accounts of the number that stands there have come. Those of the same customer change nothing; another customer's
 * bill begins anew. What was filled in before there was any customer belongs to the first.
 */
export const takeAccounts = action((form: BillForm, accounts: BillUserInfo2Entity[]) => {
  const { values: bill, set } = form
  const { mobile, customer, account } = bill
  const [first] = accounts
  const known = accounts.find(({ id }) => id === account?.id)
  if (!first) return
  if (!customer) Object.assign(bill, { customer: mobile, account: first })
  else if (customer === mobile && known) {
    bill.account = known
    const membership = known.vipRecordList?.find((one) => isSameMembership(bill.membership, one))
    renew(form, 'membership', membership)
  } else {
    set('customer', mobile)
    set('account', first)
  }
})

/** Nobody, while another number is being typed. */
export const accountOf = ({ mobile, customer, account }: Bill) => (mobile === customer ? account : null)

export const isDirect = ({ line }: Bill) => line?.dictValue === directLine
