/*
 * Takes a purchase from the calculated price through the order and its payment to the confirmed
 * delivery. Price, usable coupons and placement all obtain their lines from the same function, so
 * they refuse the same selections. Later requests look up the order first, then compare its buyer
 * and status before anything changes. Orders are shared through the shop, which also does the
 * pricing, payment and cancellation. Starting a payment records its number on the order, by which
 * the order can be found afterwards.
 */
import { type Context, Hono } from 'hono'
import { mobileRule, Refusal, requireById, requireFound } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { paymentRule, paymentTypes } from '../vendors/Payments'
import { addressRules } from './addressPaths'
import { orderRow } from './rows'
import { type OrderLine, orderStatuses, type Shop, type ShopOrder } from './Shop'

/** Orders, from the calculation of the price to the delivery. */
export function shopOrderPaths(shop: Shop) {
  const { world, catalogue, orders } = shop

  /** Returns the goods to order: rows of the cart, or goods that are bought directly. */
  function linesOf(context: Context, { cartIds, goodsId, skuId, count }: Record<string, any>): OrderLine[] {
    // An array of `cartIds` takes precedence over directly bought goods, even if it is empty.
    const { cart } = shop.accountOf(userOf(world, context))
    const goods = catalogue.goodsWith(goodsId)
    // A direct purchase has no cart row, so the id of the goods serves as the line's id. An
    // unknown `skuId` becomes null, and `shop.check` gets the line in that form.
    const directLine = goods && { id: goods.id, goods, sku: goods.skus.find(({ id }) => id === skuId) ?? null, count }
    const lines = Array.isArray(cartIds) ? cart.filter(({ id }) => cartIds.includes(id)) : directLine ? [directLine] : []
    // The cart must contain every requested row. If three ids are sent and one row has gone, 2
    // differs from 3 and the whole request is refused, rather than ordering less than the buyer
    // saw. Repeated ids are refused for the same reason.
    if (lines.length === 0 || (Array.isArray(cartIds) && lines.length !== cartIds.length)) throw new Refusal('商品信息已变化，请刷新后重试')
    for (const line of lines) shop.check(line)
    return lines
  }

  /** Returns the chosen coupon, or null if none was chosen. */
  function couponOf(context: Context, lines: OrderLine[], couponUserId: unknown) {
    if (couponUserId == null) return null
    // The coupon must be among those usable for exactly these lines, so a change of the selection
    // can make it unavailable.
    return requireById(shop.usableCoupons(userOf(world, context), lines), couponUserId, '优惠券不可用')
  }

  // Lines, recipient and coupon are checked before `shop.order` is called, so a refusal at these
  // steps leaves no order and an unchanged cart.
  function placeOrder(context: Context, form: Record<string, any>) {
    const lines = linesOf(context, form)
    const user = userOf(world, context)
    const account = shop.accountOf(user)
    const recipient = account.addresses.find(({ id }) => id === form.idAddress)
    if (!recipient) return refuse(context, '请选择收货地址')
    const coupon = couponOf(context, lines, form.couponUserId)
    // The id and the default mark belong to the address book, so they are kept out of the data for
    // the order.
    const { id: _, isDefault: __, ...address } = recipient
    const order = shop.order(user, lines, address, { coupon, message: form.message ?? '' })
    // The lines are the cart's own objects, so comparing by identity removes just the ordered
    // rows. A direct purchase leaves the cart alone.
    if (form.cartIds) account.cart = account.cart.filter((line) => !lines.includes(line))
    const { orderSn: orderNo, createTime, price } = order
    // `linesOf` refuses an empty selection, so there is a first line to take the name from.
    return respond(context, { orderNo, createTime, name: lines[0]!.goods.name, price: price.realPrice, paymentTypeResVoList: paymentTypes })
  }

  /**
   * Finds an order by its own number or that of a payment. Customer service may see all orders, other users their own and those of
   * customers.
   */
  const orderFor = (context: Context, orderNumber: string) => {
    // An order has one `orderSn` but may have several payment numbers, because each started
    // payment adds one. The last function decides who may see the order that was found.
    const viewer = userOf(world, context)
    return requireFound(
      orders.find(({ orderSn, paymentNos }) => [orderSn, ...paymentNos].includes(orderNumber)),
      '订单不存在',
      ({ user }) => viewer === shop.service || user === viewer || user === null,
    )
  }

  /** Handles a change by the buyer. Refuses it unless the order's status is `requiredStatus`. */
  function change(context: Context, orderSn: string, requiredStatus: number, applyChange: (order: ShopOrder) => void) {
    const order = orderFor(context, orderSn)
    // `orderFor` also lets others see an order, so seeing it isn't enough to change it. The buyer
    // is compared here again.
    if (order.user !== userOf(world, context)) return refuse(context, '只有下单人可以操作')
    if (order.status !== requiredStatus) return refuse(context, '订单状态已变化，请刷新后重试')
    applyChange(order)
    return respond(context)
  }

  // The path with `:orderSn` at the end must stay the last of the GET routes, or it would take
  // "getOrders" and "getPaymentTypes" for order numbers.
  return new Hono()
    .post('/appapi/mallUser/order/imputedOrderPrice', async (context) => {
      const form = await bodyOf(context)
      const lines = linesOf(context, form)
      return respond(context, shop.price(lines, couponOf(context, lines, form.couponUserId)))
    })
    .post('/appapi/mallCoupon/getUsableList', async (context) =>
      respond(context, shop.usableCoupons(userOf(world, context), linesOf(context, await bodyOf(context)))),
    )
    .post('/appapi/mallUser/order/saveByGoods', async (context) => {
      // The app's field names are changed to those that `linesOf` reads.
      const { idGoods: goodsId, idSku: skuId, ...rest } = await bodyOf(context)
      return placeOrder(context, { ...rest, goodsId, skuId })
    })
    .post('/appapi/mallUser/order/save', async (context) => {
      const { idCarts: cartIds, ...rest } = await bodyOf(context)
      // The empty array keeps a request without `idCarts` on the cart path, where it is refused
      // for having no lines.
      return placeOrder(context, { ...rest, cartIds: cartIds ?? [] })
    })
    .get('/appapi/mallUser/order/getPaymentTypes', (context) => respond(context, paymentTypes))
    .get('/appapi/mallUser/order/getOrders', (context) => {
      const { orderStatus, ...page } = context.req.query()
      const user = userOf(world, context)
      // The status arrives as text. "0" isn't empty, so it filters for status 0, while an empty or
      // missing status returns all of the user's orders.
      const foundOrders = orders.filter((order) => order.user === user && (!orderStatus || order.status === Number(orderStatus)))
      return respond(
        context,
        pageWithCounts(foundOrders, page, (order) => orderRow(world, order)),
      )
    })
    .post('/appapi/mallUser/order/initiateOrderPay', async (context) => {
      const { orderNo, paymentType } = await bodyOf(context, { paymentType: paymentRule })
      const order = orderFor(context, orderNo)
      if (order.user !== userOf(world, context)) return refuse(context, '只有下单人可以操作')
      // Only unpaid orders can be paid. Any status other than cancelled gets the message that the
      // order is already paid.
      if (order.status !== orderStatuses.unpaid)
        return refuse(context, order.status === orderStatuses.cancelled ? '订单已取消' : '订单已支付')
      // The price is divided by 100 for the payment, so 1990 becomes 19.9. The callback ties the
      // payment to this order through `shop.pay`.
      const payment = world.payments.start(paymentType, order.price.realPrice / 100, () => shop.pay(order))
      order.paymentNos.push(payment.orderNo)
      return respond(context, payment)
    })
    .post('/appapi/mallUser/order/cancel/:orderSn', (context) =>
      change(context, context.req.param('orderSn'), orderStatuses.unpaid, (order) => shop.cancel(order)),
    )
    .post('/appapi/mallUser/order/confirm/:orderSn', (context) =>
      change(context, context.req.param('orderSn'), orderStatuses.shipped, (order) => {
        order.status = orderStatuses.done
      }),
    )
    .post('/appapi/mallUser/order/updateOrderAddress', async (context) => {
      const form = await bodyOf(context, { consignee: '请填写收货人姓名', mobile: mobileRule, ...addressRules })
      const { orderSn, consignee, mobile, province, city, district, areaCode, addressDetail } = form
      return change(context, orderSn, orderStatuses.unpaid, (order) => {
        // The fields are picked one by one, so that other fields in the request, such as a status,
        // don't get into the order.
        Object.assign(order, { consignee, mobile, province, city, district, areaCode, addressDetail })
      })
    })
    .get('/appapi/mallUser/order/:orderSn', (context) => respond(context, orderRow(world, orderFor(context, context.req.param('orderSn')))))
}
