import { observable, observableRef } from 'mobx'
import { BaseController, inBackground, quietly } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { refuse, showTextToast } from '../../../core/pages/toast'
import { list } from '../../../records/mapping'
import { CreateOrderEntity } from '../../../records/orders'
import { CouponListRecords, type CreateShopOrderEntity, ShippingAddressModel } from '../../../records/shop'
import { Form } from '../../../ui/forms/Form'
import { longText } from '../../../ui/forms/fields'
import type { ConfirmOrderArguments } from '../shared/arguments'
import { MallRoutes } from '../shared/MallRoutes'
import { askPrice, wantedOf } from '../shared/ordering'
import { RefreshCart } from '../shared/shopEvents'
import { findPlacedOrder } from './findPlacedOrder'
import type { PayArguments } from './PayController'

/** From what somebody wants to an order, with an address, a coupon and a remark. */
export class ConfirmOrderController extends BaseController<ConfirmOrderArguments> {
  readonly goods = 'cartRows' in this.args ? this.args.cartRows : [this.args.product]
  private readonly wanted = wantedOf(this.args)
  /** The chosen one may have been changed or deleted since; without one, it is the default one. */
  readonly addresses = this.answerOf(list(ShippingAddressModel), '/appapi/mallUser/address/queryByUser', {
    method: 'get',
    take: (stored) => {
      this.address = stored.find(({ id }) => id === this.address?.id) ?? stored.find(({ isDefault }) => isDefault) ?? null
    },
    ...inBackground,
  })
  @observableRef accessor address: ShippingAddressModel | null = null
  /** Of the coupon below, too. */
  @observableRef accessor price: CreateShopOrderEntity = this.args.price
  @observableRef accessor coupon: CouponListRecords | null = null
  /** Also while it isn't known: choosing one tells. */
  @observable accessor hasCoupons = true
  @observable accessor isPricing = false

  /** The remark belongs to these goods. */
  readonly form = new Form(this, `order ${this.goods.map(({ idGoods, idSku }) => `${idGoods}-${idSku}`)}`, {
    message: longText('备注：', { must: false, hint: '请输入备注', lines: 2 }),
  })

  override onInit() {
    void this.readCoupons()
  }

  private async readCoupons() {
    const options = { params: this.wanted, ...quietly }
    const { succeeded, result } = await this.postRequest(list(CouponListRecords), '/appapi/mallCoupon/getUsableList', options)
    if (succeeded) this.hasCoupons = Boolean(result?.length)
  }

  chooseAddress = async () => {
    const chosen = await MallRoutes.pushTo<ShippingAddressModel>('/shippingAddress', { isSelect: true })
    if (chosen) this.address = chosen
    await this.addresses.read(quietly)
  }

  /** A coupon counts once the price with it is there. */
  chooseCoupon = async () => {
    const coupon = await MallRoutes.pushTo<CouponListRecords>('/selectCoupon', this.wanted)
    if (!coupon) return
    this.isPricing = true
    const price = await askPrice(this, this.args, coupon.id)
    this.isPricing = false
    if (price) Object.assign(this, { price, coupon })
  }

  placeOrder = async () => {
    if (!this.address && !this.addresses.isLoaded) return void this.waitFor(this.addresses.read())
    if (!this.address) return void refuse('收货地址不能为空！')
    const { isPlaced, toPay } = await this.hold(this.order(this.address))
    if (!isPlaced) return
    this.form.discard()
    if (toPay && !this.isClosed) void pushNamed('/pay', { args: toPay })
    else showTextToast('订单已提交，请到“订单”中付款')
    this.leave()
  }

  /** Where the answer gets lost or does not name the order, the user's orders tell whether it is there, and what is to be paid. */
  private async order(address: ShippingAddressModel): Promise<{ isPlaced: boolean; toPay?: PayArguments }> {
    const { goodsId: idGoods, skuId: idSku, cartIds: idCarts, count } = this.wanted
    const { message } = this.form.values
    const common = { message, idAddress: address.id, couponUserId: this.coupon?.id ?? null }
    const [path, params] = idCarts ? ['save', { ...common, idCarts }] : ['saveByGoods', { ...common, idGoods, count, idSku }]

    const found: PayArguments[] = []
    const hasHappened = async () => {
      const order = await findPlacedOrder(this, { goods: this.goods, address, message, price: this.price.realPrice })
      if (order?.orderSn) found.push({ orderNo: order.orderSn, price: order.realPrice ?? 0 })
      return found.length > 0
    }
    const { succeeded, result, isLost } = await this.change(CreateOrderEntity, `/appapi/mallUser/order/${path}`, { params, hasHappened })
    if (result?.orderNo) found.push({ orderNo: result.orderNo, price: Math.trunc(result.price ?? 0) })
    else if (succeeded && !found.length) await hasHappened()
    if (succeeded || isLost) RefreshCart.fire('refresh')
    return { isPlaced: succeeded, toPay: found[0] }
  }
}
