import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed, watchPlace } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { DigitalHumanVipEntity, type DigitalHumanVipGoodsList } from '../../../records/digitalHumanAccount'
import { list } from '../../../records/mapping'
import { CreateOrderEntity } from '../../../records/orders'

export class DigitalHumanVipController extends BaseController {
  /** What the first card is sold as. */
  @observable accessor goodsList: DigitalHumanVipGoodsList[] | null = null
  @observable accessor selectedGoods: DigitalHumanVipGoodsList | null = null

  override onInit() {
    this.readPage(this.getDigitalHumanVip)
  }

  getDigitalHumanVip = async () => {
    const { result } = await this.postRequest(list(DigitalHumanVipEntity), '/appapi/vipCard/list')
    if (!result) return
    this.goodsList = result[0]?.goodsList ?? []
    this.selectedGoods = this.goodsList.find(({ isDefault }) => isDefault) ?? null
  }

  addHumanVipOrder = async () => {
    if (!this.selectedGoods) return showTextToast('请选择商品')
    const params = { humanVipCardGoodsId: this.selectedGoods.id }
    const isStillHere = watchPlace()
    const { result } = await this.change(CreateOrderEntity, '/appapi/humanUserOrder/addHumanVipOrder', { params })
    if (result && isStillHere()) void pushNamed('/huManPay', { args: result })
  }
}
