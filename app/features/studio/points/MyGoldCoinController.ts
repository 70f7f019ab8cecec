import { observable, observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { multiply, truncate } from '../../../core/helpers/money'
import { showTextToast } from '../../../core/pages/toast'
import { HumanUserInfoEntity, PointsGoodsListEntity, type PointsGoodsListGoodsList } from '../../../records/digitalHumanAccount'
import { orderAndPay } from '../shared/orderAndPay'
import { StudioAccountChanged } from '../shared/studioEvents'

const amountPattern = /^\d+(\.\d*)?$/

export class MyGoldCoinController extends BaseController {
  readonly account = this.remoteValue(HumanUserInfoEntity, '/appapi/humanUser/getInfo', { followsChanges: true })
  readonly pointsGoods = this.remoteValue(PointsGoodsListEntity, '/appapi/humanPointsGoods/getData')
  @observableRef accessor selectedGoods: PointsGoodsListGoodsList | 'free' | null = null
  /** As typed, in yuan. */
  @observable accessor amount = ''

  override onInit() {
    this.addCleanup(StudioAccountChanged.on(() => void this.account.load()))
  }

  /** The points for the typed amount, or an empty text if the amount is not a number. */
  get pointsForAmount(): string {
    const ratio = this.pointsGoods.value?.rechargeRatio
    return ratio && amountPattern.test(this.amount) ? truncate(multiply(this.amount, ratio), 0).toFixed() : ''
  }

  get price(): number | null {
    if (this.selectedGoods !== 'free') return this.selectedGoods?.price ?? null
    return amountPattern.test(this.amount) ? Number(this.amount) : null
  }

  addPointsOrder = async () => {
    const { selectedGoods, amount } = this
    const isCustomAmount = selectedGoods === 'free'
    if (!selectedGoods) return showTextToast('请选择充值金额')
    if (isCustomAmount && (!this.price || this.pointsForAmount === '0')) return showTextToast(amount ? '充值金额有误' : '请输入充值金额')
    const params = { pointsGoodsId: isCustomAmount ? null : selectedGoods.id, price: isCustomAmount ? amount : null }
    await orderAndPay(this, '/appapi/humanUserOrder/addPointsOrder', params)
  }
}
