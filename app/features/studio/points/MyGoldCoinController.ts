import { observable } from 'mobx'
import { BaseController, type PageState } from '../../../core/BaseController'
import { PaySuccess } from '../../../core/events'
import { cut, times } from '../../../core/money'
import { pushNamed, watchPlace } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { HumanUserInfoEntity, PointsGoodsListEntity, type PointsGoodsListGoodsList } from '../../../records/digitalHumanAccount'
import { CreateOrderEntity } from '../../../records/orders'
import { StudioAccountChanged } from '../shared/studioEvents'

const wellFormed = /^\d+(\.\d*)?$/

export class MyGoldCoinController extends BaseController {
  @observable accessor points: number | null = null
  @observable accessor pointsGoods: PointsGoodsListEntity | null = null
  @observable accessor goodsState: PageState = 'LOADING'
  @observable accessor selectedGoods: PointsGoodsListGoodsList | 'free' | null = null
  /** As typed, in yuan. */
  @observable accessor amount = ''

  override onInit() {
    this.untilClosed(PaySuccess.on(() => void this.getHumanUserInfo()))
    this.untilClosed(StudioAccountChanged.on(() => void this.getHumanUserInfo()))
    void this.getHumanPointsGoods()
    void this.getHumanUserInfo()
  }

  getHumanPointsGoods = async () => {
    const { succeeded, result } = await this.postRequest(PointsGoodsListEntity, '/appapi/humanPointsGoods/getData')
    this.goodsState = succeeded ? 'SUCCESS' : 'ERROR'
    if (result) this.pointsGoods = result
  }

  private async getHumanUserInfo() {
    const { result } = await this.postRequest(HumanUserInfoEntity, '/appapi/humanUser/getInfo')
    if (result) this.points = result.points
  }

  /** What the typed amount comes to; nothing while it is none. */
  get pointsForAmount(): string {
    const ratio = this.pointsGoods?.rechargeRatio
    return ratio && wellFormed.test(this.amount) ? cut(times(this.amount, ratio), 0).toFixed() : ''
  }

  get price(): number | null {
    if (this.selectedGoods !== 'free') return this.selectedGoods?.price ?? null
    return wellFormed.test(this.amount) ? Number(this.amount) : null
  }

  addPointsOrder = async () => {
    const { selectedGoods, amount } = this
    const isFree = selectedGoods === 'free'
    if (!selectedGoods) return showTextToast('请选择充值金额')
    if (isFree && !this.price) return showTextToast(amount ? '充值金额有误' : '请输入充值金额')
    const params = { pointsGoodsId: isFree ? null : selectedGoods.id, price: isFree ? amount : null }
    const isStillHere = watchPlace()
    const { result } = await this.change(CreateOrderEntity, '/appapi/humanUserOrder/addPointsOrder', { params })
    if (result && isStillHere()) void pushNamed('/huManPay', { args: result })
  }
}
