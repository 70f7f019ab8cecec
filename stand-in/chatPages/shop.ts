/*
 * Serves a shop's goods and orders, and sends either as a card to its customer service. Both lists
 * are computed once when the module loads, the orders from the goods, and aren't changed
 * afterwards. The two `sendMsg` paths find their entry by id, pick the fields for the card and
 * pass it to `send`, which posts it from the user to the service account.
 */
import { Hono } from 'hono'
import { answer, pageWithCounts, refuse, userOf } from '../answers'
import type { Area } from '../World'
import { hotGoods } from '../workbench/offers'

const descriptions = ['含120份常用合同，可编辑', '附典型案例解读', '可烫印公司名称', '企业客户答谢之选']
/**
 * Repeats the offers until there are 24 goods, enough to fill more than one short page.
 */
const goods = Array.from({ length: 24 }, (_, index) => {
  const { id, name, price, ...rest } = hotGoods[index % hotGoods.length]!
  // Counts the full rounds through the offers. The first round keeps names and ids; later ones
  // shift the id by the number of offers, so that it isn't used twice.
  const edition = Math.floor(index / hotGoods.length)
  // Prices are in hundredths, and each round costs 1000 more: an offer at 39 is 3900 in the first
  // round and 4900 in the second.
  const fen = price * 100 + edition * 1000
  return {
    ...rest,
    id: id + edition * hotGoods.length,
    name: edition ? `${name} 第${edition + 1}版` : name,
    descript: descriptions[index % descriptions.length],
    price: fen,
    marketingPrice: fen + 2000,
  }
})

/**
 * Gives ids from 9001 to 9014. The status runs from 1 to 7 twice, so a filter by any of these
 * finds two orders.
 */
const orders = Array.from({ length: 14 }, (_, index) => {
  // Orders at an even index have one item, the others two. Index 3 takes the goods at 3 and 4,
  // with counts 1 and 2.
  const items = goods
    .slice(index, index + 1 + (index % 2))
    .map(({ id: _, ...line }, place) => ({ ...line, skuCodeName: '标准版', count: place + 1 }))
  const totalPrice = items.reduce((sum, { price, count }) => sum + price * count, 0)
  return {
    id: 9001 + index,
    orderSn: `S2026${String(100200 + index * 37)}`,
    orderStatus: (index % 7) + 1,
    totalPrice,
    realPrice: totalPrice,
    items,
  }
})

/** The shop's customer service answers from this account. */
const service = '何晓敏'

/** What a user can send to the shop's customer service. */
export const shop: Area = (world) => {
  const send = (from: string, card: object) => {
    // Needs a user with this nickname in the world; without one, sending fails here.
    const { imUserId } = world.people.users.find(({ nickname }) => nickname === service)!
    world.chat.postCustom({ from, userID: imUserId }, card)
  }
  return new Hono()
    .get('/appapi/mallGoods/search', (context) => answer(context, pageWithCounts(goods, context.req.query())))
    .get('/appapi/mallUser/order/getOrders', (context) => {
      const { orderStatus, ...page } = context.req.query()
      // Without a status all orders are returned. The query holds text, hence the conversion.
      const found = orders.filter((order) => !orderStatus || order.orderStatus === Number(orderStatus))
      return answer(context, pageWithCounts(found, page))
    })
    .post('/appapi/mallGoods/sendMsg//:id', (context) => {
      // An id that isn't a number becomes NaN, which equals nothing, so it is refused like an
      // unknown one.
      const found = goods.find(({ id }) => id === Number(context.req.param('id')))
      if (!found) return refuse(context, '商品不存在')
      const { id: goodsId, pic: goodsImg, name: goodsName, descript: goodsDesc, price: goodsPrice } = found
      send(userOf(world, context).imUserId, { businessID: 'Mall_GoodsElem', goodsId, goodsImg, goodsName, goodsDesc, goodsPrice })
      return answer(context)
    })
    .post('/appapi/mallUser/order/sendMsg//:id', (context) => {
      const found = orders.find(({ id }) => id === Number(context.req.param('id')))
      if (!found) return refuse(context, '订单不存在')
      const { orderSn, totalPrice: orderAmount, items } = found
      // The card shows the first item for the whole order. An order has at least one, because the
      // highest index, 13, is well within the 24 goods.
      const [{ pic: goodsImg, name: goodsName }] = items as [(typeof items)[number]]
      send(userOf(world, context).imUserId, { businessID: 'Mall_OrderElem', orderSn, goodsImg, goodsName, orderAmount })
      return answer(context)
    })
}
