/*
 * Sells points and memberships through routes that share one list of orders in memory. Placing an
 * order stores its price together with a callback that will hand over the goods. A later request
 * starts a payment for that order, and when the payment completes, the order runs its callback and
 * counts as paid. The client then asks for the result by payment number. Orders are looked up only
 * among those of the requesting user, so another user's order is refused like one that doesn't
 * exist.
 */
import dayjs from 'dayjs'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { isYuan, requireFound, validate } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { formatTime } from '../shared/times'
import { paymentRule, paymentTypes } from '../vendors/Payments'
import { membershipRow, memberships, pointsForYuan, pointsGoods } from './offers'
import type { Studio } from './Studio'
import type { StudioAccount } from './StudioAccount'

interface Order {
  orderNo: string
  /** Numbers of all payments that were started for the order. */
  paymentNos: string[]
  userId: string
  price: number
  isPaid: boolean
  /** Adds the bought points or membership to the account. */
  deliver: () => void
}

/** Orders and payments of points and memberships. */
export function sales(studio: Studio) {
  const { world } = studio
  const orders: Order[] = []

  // The end of the order number comes from the length of the list, which never shrinks here, so
  // orders with the same creation time still differ: the third order ends in 003. The account is
  // looked up on delivery, not when the order is placed.
  function placeOrder(context: Context, name: string, price: number, deliverTo: (account: StudioAccount) => void) {
    const user = userOf(world, context)
    const createTime = formatTime()
    const orderNo = `HM${createTime.replace(/\D/g, '')}${String(orders.length + 1).padStart(3, '0')}`
    orders.push({ orderNo, paymentNos: [], userId: user.userId, price, isPaid: false, deliver: () => deliverTo(studio.accountOf(user)) })
    return respond(context, { orderNo, name, price, createTime, paymentTypeResVoList: paymentTypes })
  }

  const ownOrders = (context: Context) => orders.filter(({ userId }) => userId === userOf(world, context).userId)

  return new Hono()
    .post('/appapi/humanPointsGoods/getData', (context) => respond(context, { rechargeRatio: pointsForYuan, goodsList: pointsGoods }))
    .post('/appapi/humanUserOrder/addPointsOrder', async (context) => {
      const { pointsGoodsId, price } = await bodyOf(context)
      const goods = pointsGoods.find(({ id }) => id === pointsGoodsId)
      if (goods) {
        return placeOrder(context, `${goods.points}点数`, goods.price, (account) => {
          account.addPoints(goods.points, '充值点数')
          if (goods.givePoints) account.addPoints(goods.givePoints, '充值赠送')
        })
      }
      const yuan = Number(price)
      validate({ price }, { price: ['充值金额有误', isYuan] })
      // The small addition makes up for rounding errors of floating-point numbers. With a ratio of
      // 100, 0.29 yuan would give 28.999999999999996 and lose a point when rounded down.
      const points = Math.floor(yuan * pointsForYuan + 1e-6)
      // An amount worth less than one point is refused here, or the user would pay for nothing.
      if (points === 0) return refuse(context, '充值金额有误')
      return placeOrder(context, `自定义充值${points}点数`, yuan, (account) => account.addPoints(points, '充值点数'))
    })
    .post('/appapi/vipCard/list', (context) =>
      respond(context, [{ id: 1, name: '数字人会员', vipType: 1, goodsList: memberships.map(membershipRow) }]),
    )
    .post('/appapi/humanUserOrder/addHumanVipOrder', async (context) => {
      const { humanVipCardGoodsId } = await bodyOf(context)
      const membership = memberships.find(({ id }) => id === humanVipCardGoodsId)
      if (!membership) return refuse(context, '请选择商品')
      const { name, price, months, points, uses } = membership
      return placeOrder(context, name, price, (account) => {
        // Without a membership, dayjs(undefined) is the current time, so the months count from
        // today. Otherwise they are added to the stored end: 2030-03-10 and one month give
        // 2030-04-10.
        const startDate = dayjs(account.membership?.until)
        account.membership = { name, until: startDate.add(months, 'month').format('YYYY-MM-DD') }
        account.addPoints(points, `开通${name}赠送`)
        account.addUses(uses)
      })
    })
    .post('/appapi/userOrder/initiateOrderPay', async (context) => {
      const { orderNo, paymentType } = await bodyOf(context, { paymentType: paymentRule })
      const foundOrder = requireFound(
        ownOrders(context).find((candidate) => candidate.orderNo === orderNo),
        '订单不存在',
      )
      if (foundOrder.isPaid) return refuse(context, '订单已支付')
      const payment = world.payments.start(paymentType, foundOrder.price, () => {
        // An order can have several started payments. The first one to complete delivers, and
        // later ones find the order paid and add nothing.
        if (!foundOrder.isPaid) foundOrder.deliver()
        foundOrder.isPaid = true
      })
      foundOrder.paymentNos.push(payment.orderNo)
      return respond(context, payment)
    })
    .post('/appapi/humanUserOrder/paymentResult/:paymentNo', (context) => {
      const foundOrder = ownOrders(context).find(({ paymentNos }) => paymentNos.includes(context.req.param('paymentNo')))
      return foundOrder ? respond(context, foundOrder.isPaid) : refuse(context, '订单不存在')
    })
}
