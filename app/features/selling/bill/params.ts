import type { GiveEntity, SuperiorEntity } from '../../../records/membershipGoods'
import { accountOf, type ContractGroup, isDirectSale, type MembershipSale, needsVouchers } from './MembershipSale'

/** Data from the back end that is sent along with the form. */
export interface LoadedSaleData {
  superiors: SuperiorEntity[]
  gifts: GiveEntity[]
  /** The fee of an upgrade, as it is shown. */
  fee: string
}

const levels = { director: 3, supervisor: 4 }

/** The superior that the salesperson has chosen, otherwise the default one. Undefined if the level has no default. */
export const superiorOf = (sale: MembershipSale, role: keyof typeof levels, superiors: SuperiorEntity[]) => {
  const defaultSuperior = superiors.findLast(({ staffLevel }) => staffLevel === levels[role])
  return defaultSuperior && { ...(sale[role] ?? defaultSuperior), staffLevel: levels[role] }
}

export const hasFreeDays = (goods: MembershipSale['openingGoods']) => Boolean(goods?.giveVipDays) && goods?.giveVipDays !== '0'

const filesOf = ({ contracts }: MembershipSale) =>
  contracts.map(({ group: { key, value }, files }: ContractGroup) => ({
    groupId: key,
    groupName: value,
    grouping: value,
    isCreate: '0',
    files: files.map(({ name, url }) => ({ fileName: name, fileUrl: url, originalName: name })),
  }))

const commonParams = (sale: MembershipSale) => ({
  agentId: sale.salesperson!.userId,
  files: filesOf(sale),
  followPer: sale.followPer,
  mobile: sale.mobile,
  orderId: null,
  outboundId: sale.outbound?.userId ?? null,
  practicalMoney: sale.amount,
  uid: accountOf(sale)!.id,
  type: null,
})

export function openingParams(sale: MembershipSale, { superiors, gifts }: LoadedSaleData) {
  const isPaidToHeadOffice = needsVouchers(sale)
  const staff = isDirectSale(sale) ? [superiorOf(sale, 'supervisor', superiors), superiorOf(sale, 'director', superiors)] : []
  return {
    ...commonParams(sale),
    giveType: gifts.length && sale.openingGifts ? sale.openingGiveType : null,
    commissionStaffList: staff.flatMap((person) =>
      person ? [{ staffId: person.staffId, staffLevel: person.staffLevel, nickName: person.nickName }] : [],
    ),
    ladingPaymentType: isPaidToHeadOffice ? '1' : null,
    paymentVoucherList: isPaidToHeadOffice ? sale.vouchers.map(({ url }) => url) : [],
    productLineType: sale.line!.dictValue,
    res: null,
    needGiveDays: sale.openingDays && hasFreeDays(sale.openingGoods),
    needGiveGoods: sale.openingGifts,
    vid: sale.openingGoods!.id,
  }
}

export const upgradeParams = (sale: MembershipSale, { gifts, fee }: LoadedSaleData) => ({
  ...commonParams(sale),
  needGiveDays: sale.upgradeDays && hasFreeDays(sale.upgradeGoods),
  needGiveGoods: sale.upgradeGifts,
  giveType: gifts.length && sale.upgradeGifts ? sale.upgradeGiveType : null,
  billLadingMoney: fee,
  vipType: sale.membership!.vipType,
  vid: sale.upgradeGoods!.id,
})
