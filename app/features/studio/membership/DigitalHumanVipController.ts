import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { DigitalHumanVipEntity, type DigitalHumanVipGoodsList } from '../../../records/digitalHumanAccount'
import { list } from '../../../records/mapping'
import { orderAndPay } from '../shared/orderAndPay'

export class DigitalHumanVipController extends BaseController {
  readonly cards = this.remoteValue(list(DigitalHumanVipEntity), '/appapi/vipCard/list', {
    onLoaded: () => {
      this.selectedGoods = this.goodsList.find(({ isDefault }) => isDefault) ?? null
    },
  })
  @observableRef accessor selectedGoods: DigitalHumanVipGoodsList | null = null

  /** The packages of the first membership card. */
  get goodsList() {
    return this.cards.value?.[0]?.goodsList ?? []
  }

  addHumanVipOrder = async () => {
    if (!this.selectedGoods) return showTextToast('请选择商品')
    const params = { humanVipCardGoodsId: this.selectedGoods.id }
    await orderAndPay(this, '/appapi/humanUserOrder/addHumanVipOrder', params)
  }
}
