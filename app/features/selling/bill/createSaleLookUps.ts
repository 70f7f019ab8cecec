import { type BaseController, quietly } from '../../../core/BaseController'
import { list, type Schema } from '../../../records/mapping'
import { CalculateMoneyEntity, GiveEntity, SuperiorEntity, VipGoodsResVoList } from '../../../records/membershipGoods'
import { BillUserInfo2Entity } from '../../../records/soldBills'
import { isAmount } from './fees'
import { LookUp } from './LookUp'
import { accountOf, applyFoundAccounts, isDirectSale, mobileLength, refreshChoice, type SaleForm } from './MembershipSale'

const typingPauseMs = 400

/** Data that the form needs from the back end. Each `getParams` returns the fields to send, or null while some of them are missing. */
export function createSaleLookUps(controller: BaseController<any>, form: SaleForm) {
  const { values: sale } = form
  const get = <Data>(schema: Schema<Data>, path: string, params?: object) => controller.getRequest(schema, path, { params, ...quietly })

  /** The packages for an account, or those that a membership can be upgraded to. */
  const createGoodsLookUp = (field: 'openingGoods' | 'upgradeGoods', vipType: () => string | null | undefined) =>
    new LookUp(controller, {
      getParams: () => {
        const [uid, type] = [accountOf(sale)?.id, vipType()]
        return uid && type !== undefined ? { uid, vipType: type } : null
      },
      request: (params) => get(list(VipGoodsResVoList), '/appapi/goodsVip/newVipGoodsList', params),
      onLoaded: (goods) =>
        refreshChoice(
          form,
          field,
          goods.find(({ id }) => id === sale[field]?.id),
        ),
    })

  return {
    accounts: new LookUp(controller, {
      getParams: () => (sale.mobile.length === mobileLength ? sale.mobile : null),
      request: (mobile) => get(list(BillUserInfo2Entity), '/appapi/agent/selectSimpleList', { mobile }),
      onLoaded: (accounts) => applyFoundAccounts(form, accounts),
    }),
    goods: {
      opening: createGoodsLookUp('openingGoods', () => null),
      upgrade: createGoodsLookUp('upgradeGoods', () => sale.membership?.vipType),
    },
    superiors: new LookUp(controller, {
      getParams: () => (isDirectSale(sale) ? (sale.salesperson?.userId ?? null) : null),
      request: (userId) => get(list(SuperiorEntity), `/appapi/goodsVip/getSaleParentList/${userId}`),
    }),
    gifts: new LookUp(controller, {
      getParams: () => {
        const goods = sale[`${sale.kind}Goods`]
        return goods && isAmount(sale.amount) ? { goodsId: goods.id, amount: sale.amount } : null
      },
      request: (purchase) => controller.readByPost(list(GiveEntity), '/appapi/goodsVip/giveGoodsList', { params: [purchase], ...quietly }),
      pauseMs: typingPauseMs,
    }),
    upgradeFee: new LookUp(controller, {
      getParams: () => {
        const { kind, membership, upgradeGoods, amount } = sale
        const uid = accountOf(sale)?.id
        if (kind !== 'upgrade' || !uid || !membership || !upgradeGoods || !isAmount(amount)) return null
        return { uid, goodsId: upgradeGoods.id, vipType: membership.vipType, practicalMoney: amount }
      },
      request: (params) => controller.readByPost(CalculateMoneyEntity, '/appapi/goodsVip/calculateMoney', { params, ...quietly }),
    }),
  }
}

export type LookUps = ReturnType<typeof createSaleLookUps>
