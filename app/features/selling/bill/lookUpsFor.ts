import { type BaseController, quietly } from '../../../core/BaseController'
import { list, type Schema } from '../../../records/mapping'
import { CalculateMoneyEntity, GiveEntity, SuperiorEntity, VipGoodsResVoList } from '../../../records/membershipGoods'
import { BillUserInfo2Entity } from '../../../records/soldBills'
import { accountOf, applyFoundAccounts, type BillForm, isDirect, mobileLength, refreshChoice } from './Bill'
import { isAmount } from './fees'
import { LookUp } from './LookUp'

const typingPauseMs = 400

/**
 * Data that a bill needs from the back end. Each `getParams` returns the fields to send, or null while some of them are missing.
 */
export function lookUpsFor(owner: BaseController<any>, form: BillForm) {
  const { values: bill } = form
  const get = <Data>(record: Schema<Data>, path: string, params?: object) => owner.getRequest(record, path, { params, ...quietly })

  /** The packages for an account, or those that a membership can be upgraded to. */
  const goodsFor = (field: 'openingGoods' | 'upgradeGoods', vipType: () => string | null | undefined) =>
    new LookUp(owner, {
      getParams: () => {
        const [uid, type] = [accountOf(bill)?.id, vipType()]
        return uid && type !== undefined ? { uid, vipType: type } : null
      },
      request: (params) => get(list(VipGoodsResVoList), '/appapi/goodsVip/newVipGoodsList', params),
      onLoaded: (goods) =>
        refreshChoice(
          form,
          field,
          goods.find(({ id }) => id === bill[field]?.id),
        ),
    })

  return {
    accounts: new LookUp(owner, {
      getParams: () => (bill.mobile.length === mobileLength ? bill.mobile : null),
      request: (mobile) => get(list(BillUserInfo2Entity), '/appapi/agent/selectSimpleList', { mobile }),
      onLoaded: (accounts) => applyFoundAccounts(form, accounts),
    }),
    goods: {
      opening: goodsFor('openingGoods', () => null),
      upgrade: goodsFor('upgradeGoods', () => bill.membership?.vipType),
    },
    superiors: new LookUp(owner, {
      getParams: () => (isDirect(bill) ? (bill.salesperson?.userId ?? null) : null),
      request: (userId) => get(list(SuperiorEntity), `/appapi/goodsVip/getSaleParentList/${userId}`),
    }),
    gifts: new LookUp(owner, {
      getParams: () => {
        const goods = bill[`${bill.kind}Goods`]
        return goods && isAmount(bill.amount) ? { goodsId: goods.id, amount: bill.amount } : null
      },
      request: (bought) => owner.readByPost(list(GiveEntity), '/appapi/goodsVip/giveGoodsList', { params: [bought], ...quietly }),
      pauseMs: typingPauseMs,
    }),
    upgradeFee: new LookUp(owner, {
      getParams: () => {
        const { kind, membership, upgradeGoods, amount } = bill
        const uid = accountOf(bill)?.id
        if (kind !== 'upgrade' || !uid || !membership || !upgradeGoods || !isAmount(amount)) return null
        return { uid, goodsId: upgradeGoods.id, vipType: membership.vipType, practicalMoney: amount }
      },
      request: (params) => owner.readByPost(CalculateMoneyEntity, '/appapi/goodsVip/calculateMoney', { params, ...quietly }),
    }),
  }
}

export type LookUps = ReturnType<typeof lookUpsFor>
