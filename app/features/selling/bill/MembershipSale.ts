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
import type { Attachment } from '../../../services/uploads/Attachment'
import type { Field } from '../../../ui/forms/Field'
import type { Form } from '../../../ui/forms/Form'

/** Whether the customer gets a new membership, or upgrades an existing one. */
export type SaleKind = 'opening' | 'upgrade'

export interface ContractGroup {
  group: EvidenceLibTypeEntity
  files: Attachment[]
}

/** The product line where superiors get a commission, and where the head office can collect the payment. */
const directProductLine = '8'
export const mobileLength = 11

/** Everything that a salesperson fills in to submit a sale. Both kinds of sales share most fields. */
export interface MembershipSale {
  kind: SaleKind
  mobile: string
  /** The phone number that `account` was found with. */
  customer: string
  account: BillUserInfo2Entity | null
  membership: BillUserInfo2VipRecordList | null
  salesperson: SalePersonnelAgentList | null
  outbound: SalePersonnelOutboundList | null
  followPer: string
  /** Only set if the salesperson has replaced the default superiors. */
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
  /** True after choosing that the head office collects the payment, until the fee is calculated again. */
  isFeeWaived: boolean
  vouchers: Attachment[]
  amount: string
  contracts: ContractGroup[]
}
export type SaleForm = Form<{ [Name in keyof MembershipSale]: Field<MembershipSale[Name]> }>

export const isSameMembership = (membership: BillUserInfo2VipRecordList | null, other: BillUserInfo2VipRecordList) =>
  membership?.vipType === other.vipType && membership.vipValidDateStr === other.vipValidDateStr

/** Updates an earlier choice with its current data, or resets it if it is no longer available. */
export function refreshChoice<F extends 'membership' | 'openingGoods' | 'upgradeGoods'>(
  { values, set }: SaleForm,
  field: F,
  currentValue?: MembershipSale[F],
) {
  if (currentValue) values[field] = currentValue
  else set(field, null)
}

/**
 * Called with the accounts that were found for the phone number. If the customer is the same, the form is kept, otherwise it is
 * reset. Fields that were filled in before any customer was found are kept, too.
 */
export const applyFoundAccounts = action((form: SaleForm, accounts: BillUserInfo2Entity[]) => {
  const { values: sale, set } = form
  const { mobile, customer, account } = sale
  const [firstAccount] = accounts
  const updatedAccount = accounts.find(({ id }) => id === account?.id)
  if (!firstAccount) return
  if (!customer) Object.assign(sale, { customer: mobile, account: firstAccount })
  else if (customer === mobile && updatedAccount) {
    sale.account = updatedAccount
    const membership = updatedAccount.vipRecordList?.find((record) => isSameMembership(sale.membership, record))
    refreshChoice(form, 'membership', membership)
  } else {
    set('customer', mobile)
    set('account', firstAccount)
  }
})

/** Null while another phone number is being typed. */
export const accountOf = ({ mobile, customer, account }: MembershipSale) => (mobile === customer ? account : null)

export const isDirectSale = ({ line }: MembershipSale) => line?.dictValue === directProductLine

/** Whether a new membership needs vouchers. Otherwise, they are hidden and not sent. */
export const needsVouchers = (sale: MembershipSale) => isDirectSale(sale) && sale.isPaidToHeadOffice
