import { observable, observableRef } from 'mobx'
import { BaseController, quietly, withoutIndicator } from '../../../core/BaseController'
import { fenToYuan } from '../../../core/helpers/money'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { list } from '../../../records/mapping'
import { CreateOrderEntity } from '../../../records/orders'
import { CouponListRecords, type CreateShopOrderEntity, ShippingAddressModel } from '../../../records/shop'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { Form } from '../../../ui/forms/Form'
import { longText } from '../../../ui/forms/fields'
import type { ConfirmOrderArguments } from '../shared/arguments'
import { MallRoutes } from '../shared/MallRoutes'
import { loadPrice, orderRequestOf } from '../shared/ordering'
import { RefreshCart } from '../shared/shopEvents'
import { findPlacedOrder, loadNewestUnpaidOrderSn } from './findPlacedOrder'
import { loadCurrentGoods, totalPriceOf } from './loadCurrentGoods'
import type { PayArguments } from './PayController'

/** Places an order, with an address, a coupon and a remark. */
export class ConfirmOrderController extends BaseController<ConfirmOrderArguments> {
  @observableRef accessor goods = 'cartRows' in this.args ? this.args.cartRows : [this.args.product]
  private readonly orderRequest = orderRequestOf(this.args)
  /** After each load, the selected address is kept if it still exists. Otherwise the default address is selected. */
  readonly addresses = this.remoteValue(list(ShippingAddressModel), '/appapi/mallUser/address/queryByUser', {
    method: 'get',
    onLoaded: (storedAddresses) => {
      this.address = storedAddresses.find(({ id }) => id === this.address?.id) ?? storedAddresses.find(({ isDefault }) => isDefault) ?? null
    },
    ...withoutIndicator,
  })
  @observableRef accessor address: ShippingAddressModel | null = null
  /** The price with `coupon`, if one is selected. */
  @observableRef accessor price: CreateShopOrderEntity = this.args.price
  @observableRef accessor coupon: CouponListRecords | null = null
  /** True while unknown, because the coupon page shows whether there are any. */
  @observable accessor hasCoupons = true
  @observable accessor isPricing = false
  private previousOrderSn?: string | null

  /** The remark is stored as a draft for these goods. */
  readonly form = new Form(this, `order ${this.goods.map(({ idGoods, idSku }) => `${idGoods}-${idSku}`)}`, {
    message: longText('备注：', { must: false, hint: '请输入备注', lines: 2 }),
  })

  override onInit() {
    void this.checkCoupons()
    void this.refreshChangedGoods()
    void loadNewestUnpaidOrderSn(this).then((orderSn) => {
      this.previousOrderSn = orderSn
    })
  }

  /** Reloads the goods if the sum of their prices is not the total from the back end. Prices or quantities must have changed then. */
  private async refreshChangedGoods() {
    if (totalPriceOf(this.goods) === this.price.totalPrice) return
    RefreshCart.fire('refresh')
    const goods = await loadCurrentGoods(this, this.args)
    if (!goods) return
    if (totalPriceOf(goods) !== totalPriceOf(this.goods)) showTextToast('商品价格或数量有变化，请核对')
    this.goods = goods
  }

  private async checkCoupons() {
    const options = { params: this.orderRequest, ...quietly }
    const { succeeded, result } = await this.readByPost(list(CouponListRecords), '/appapi/mallCoupon/getUsableList', options)
    if (succeeded) this.hasCoupons = Boolean(result?.length)
  }

  chooseAddress = async () => {
    const chosenAddress = await MallRoutes.pushTo<ShippingAddressModel>('/shippingAddress', { isSelect: true })
    if (chosenAddress) this.address = chosenAddress
    await this.addresses.load(quietly)
  }

  /** Applies a coupon only once the price with that coupon has loaded. */
  chooseCoupon = async () => {
    const coupon = await MallRoutes.pushTo<CouponListRecords>('/selectCoupon', this.orderRequest)
    if (!coupon) return
    this.isPricing = true
    const price = await loadPrice(this, this.args, coupon.id)
    this.isPricing = false
    if (!price) return
    Object.assign(this, { price, coupon })
    void this.refreshChangedGoods()
  }

  placeOrder = async () => {
    if (!this.address && !this.addresses.isLoaded) return void this.showLoadingDuring(this.addresses.load())
    if (!this.address) return void showErrorToast('收货地址不能为空！')
    const { isPlaced, toPay } = await this.lockFields(this.submitOrder(this.address))
    if (!isPlaced) return
    this.form.discard()
    if (toPay && !this.isClosed && (await this.isPriceAccepted(toPay))) void pushNamed('/pay', { args: toPay })
    else showTextToast('订单已提交，请到“订单”中付款')
    this.leave()
  }

  /** If the price of the order is not the one that this page shows, asks the user whether to pay. */
  private async isPriceAccepted({ price }: PayArguments) {
    if (price === this.price.realPrice) return true
    return showSelectDialogNew(`订单金额有变化，应付款现为￥${fenToYuan(price)}`, { cancelText: '暂不支付', sureText: '继续支付' })
  }

  /** If the response is lost or has no order number, looks for the order among the user's orders. */
  private async submitOrder(address: ShippingAddressModel): Promise<{ isPlaced: boolean; toPay?: PayArguments }> {
    const { goodsId: idGoods, skuId: idSku, cartIds: idCarts, count } = this.orderRequest
    const { message } = this.form.values
    const commonParams = { message, idAddress: address.id, couponUserId: this.coupon?.id ?? null }
    const [path, params] = idCarts ? ['save', { ...commonParams, idCarts }] : ['saveByGoods', { ...commonParams, idGoods, count, idSku }]

    const placedOrders: PayArguments[] = []
    const orderData = { goods: this.goods, address, message, price: this.price.realPrice, previousOrderSn: this.previousOrderSn }
    const hasHappened = async () => {
      const order = await findPlacedOrder(this, orderData)
      if (order?.orderSn) placedOrders.push({ orderNo: order.orderSn, price: order.realPrice ?? 0 })
      return placedOrders.length > 0
    }
    const { succeeded, result } = await this.change(CreateOrderEntity, `/appapi/mallUser/order/${path}`, {
      params,
      hasHappened,
      subject: idCarts ? 'cart' : undefined,
    })
    if (result?.orderNo) placedOrders.push({ orderNo: result.orderNo, price: Math.trunc(result.price ?? this.price.realPrice ?? 0) })
    else if (succeeded && !placedOrders.length) await hasHappened()
    RefreshCart.fire('refresh') // also refreshes after a rejection, because the goods may have changed
    return { isPlaced: succeeded, toPay: placedOrders[0] }
  }
}
