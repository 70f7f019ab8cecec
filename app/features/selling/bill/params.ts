import type { GiveEntity, SuperiorEntity } from '../../../records/membershipGoods'
import { accountOf, type Bill, type ContractGroup, isDirect } from './Bill'

/** Data from the back end for the current bill. */
export interface LoadedBillData {
  superiors: SuperiorEntity[]
  gifts: GiveEntity[]
  /** The fee of an upgrade, as it is shown. */
  fee: string
}

const levels = { director: 3, supervisor: 4 }

/** The superior that the salesperson has chosen, otherwise the default one. Undefined if the level has no default. */
export const superiorOf = (bill: Bill, role: keyof typeof levels, superiors: SuperiorEntity[]) => {
  const defaultSuperior = superiors.findLast(({ staffLevel }) => staffLevel === levels[role])
  return defaultSuperior && { ...(bill[role] ?? defaultSuperior), staffLevel: levels[role] }
}

/** Whether the package comes with free days. */
export const hasFreeDays = (goods: Bill['openingGoods']) => Boolean(goods?.giveVipDays) && goods?.giveVipDays !== '0'

const filesOf = ({ contracts }: Bill) =>
  contracts.map(({ group: { key, value }, files }: ContractGroup) => ({
    groupId: key,
    groupName: value,
    grouping: value,
    isCreate: '0',
    files: files.map(({ name, url }) => ({ fileName: name, fileUrl: url, originalName: name })),
  }))

const common = (bill: Bill) => ({
  agentId: bill.salesperson!.userId,
  files: filesOf(bill),
  followPer: bill.followPer,
  mobile: bill.mobile,
  orderId: null,
  outboundId: bill.outbound?.userId ?? null,
  practicalMoney: bill.amount,
  uid: accountOf(bill)!.id,
  type: null,
})

export function openingParams(bill: Bill, { superiors, gifts }: LoadedBillData) {
  const isPaidToHeadOffice = isDirect(bill) && bill.isPaidToHeadOffice
  const staff = isDirect(bill) ? [superiorOf(bill, 'supervisor', superiors), superiorOf(bill, 'director', superiors)] : []
  return {
    ...common(bill),
    giveType: gifts.length && bill.openingGifts ? bill.openingGiveType : null,
    commissionStaffList: staff.flatMap((one) =>
      one ? [{ staffId: one.staffId, staffLevel: one.staffLevel, nickName: one.nickName }] : [],
    ),
    ladingPaymentType: isPaidToHeadOffice ? '1' : null,
    paymentVoucherList: isPaidToHeadOffice ? bill.vouchers.map(({ url }) => url) : [],
    productLineType: bill.line!.dictValue,
    res: null,
    needGiveDays: bill.openingDays && hasFreeDays(bill.openingGoods),
    needGiveGoods: bill.openingGifts,
    vid: bill.openingGoods!.id,
  }
}

export const upgradeParams = (bill: Bill, { gifts, fee }: LoadedBillData) => ({
  ...common(bill),
  needGiveDays: bill.upgradeDays && hasFreeDays(bill.upgradeGoods),
  needGiveGoods: bill.upgradeGifts,
  giveType: gifts.length && bill.upgradeGifts ? bill.upgradeGiveType : null,
  billLadingMoney: fee,
  vipType: bill.membership!.vipType,
  vid: bill.upgradeGoods!.id,
})
