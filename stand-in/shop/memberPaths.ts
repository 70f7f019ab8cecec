/*
 * Answers with the user's profile and order counts, names the account of the customer service, and
 * posts cards about goods or orders to it in the chat. The counts are taken from the orders at
 * each request, so a change of status needs no bookkeeping.
 */
import { Hono } from 'hono'
import { requireById, requireFound } from '../shared/refusals'
import { respond, userOf } from '../shared/responses'
import { goodsRow, lineRow } from './rows'
import { orderStatuses, type Shop } from './Shop'

/** The user's profile in the shop, and cards sent to its customer service. */
export function memberPaths(shop: Shop) {
  // Holding on to the array works because the shop adds orders to it in place.
  const { world, catalogue, orders } = shop
  const sendCard = (from: string, card: object) => world.chat.postCustom({ from, userID: shop.service.imUserId }, card)

  return new Hono()
    .get('/appapi/mallUser/getInfo', (context) => {
      const user = userOf(world, context)
      // Orders without a user match nobody and are left out.
      const ownOrders = orders.filter((order) => order.user === user)
      const countWithStatus = (wantedStatus: number) => ownOrders.filter(({ status }) => status === wantedStatus).length
      // Cancelled and refunded orders appear in allOrderCount only, so the other counts need not
      // add up to it.
      return respond(context, {
        id: user.userId,
        avatar: user.avatar,
        nickName: user.nickname,
        mobile: user.mobile,
        accountNo: 880_000 + Number(user.userId),
        gender: '0',
        isCustomer: user === shop.service,
        allOrderCount: ownOrders.length,
        unPayOrderCount: countWithStatus(orderStatuses.unpaid),
        unSendOrderCount: countWithStatus(orderStatuses.paid),
        shippedOrderCount: countWithStatus(orderStatuses.shipped),
        finishOrderCount: countWithStatus(orderStatuses.done),
      })
    })
    .get('/appapi/mallIm/getCustomerIm', (context) => {
      const { imUserId, nickname, avatar } = shop.service
      return respond(context, { serviceId: imUserId, serviceNickName: nickname, serviceAvatar: avatar })
    })
    .post('/appapi/mallGoods/sendMsg//:id', (context) => {
      const goods = requireFound(catalogue.goodsWith(context.req.param('id')), '商品不存在')
      const { id: goodsId, pic: goodsImg, name: goodsName, descript: goodsDesc, price: goodsPrice } = goodsRow(world, goods)
      sendCard(userOf(world, context).imUserId, { businessID: 'Mall_GoodsElem', goodsId, goodsImg, goodsName, goodsDesc, goodsPrice })
      return respond(context)
    })
    .post('/appapi/mallUser/order/sendMsg//:id', (context) => {
      const user = userOf(world, context)
      // The condition limits the search to the user's own orders, so nobody can send a card about
      // another's.
      const order = requireById(orders, context.req.param('id'), '订单不存在', (candidate) => candidate.user === user)
      // The card shows the first line only, whereas its amount covers the whole order with express
      // fee and coupon.
      const { pic: goodsImg, name: goodsName } = lineRow(world, order.lines[0]!)
      const { orderSn, price } = order
      sendCard(user.imUserId, { businessID: 'Mall_OrderElem', orderSn, goodsImg, goodsName, orderAmount: price.realPrice })
      return respond(context)
    })
}
