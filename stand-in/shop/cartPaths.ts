import { type Context, Hono } from 'hono'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import { goodsRow, lineRow } from './rows'
import { type Account, type Line, type Shop, stockLeft } from './Shop'

/** What users put aside: their cart and their favourites. */
export function cartPaths(shop: Shop) {
  const { world, catalogue } = shop
  const accountIn = (context: Context) => shop.accountOf(userOf(world, context))

  /** Puts goods into the cart, beside what is there of them already. */
  function put({ cart }: Account, { goods, sku, count }: Omit<Line, 'id'>): { fault: string } | { line: Line } {
    const known = cart.find((line) => line.goods === goods && line.sku === sku)
    const fault = shop.whyNot({ goods, sku, count: count + (known?.count ?? 0) })
    if (fault) return { fault }
    const line = known ?? { id: shop.nextId(), goods, sku, count: 0 }
    if (!known) cart.unshift(line)
    line.count += count
    return { line }
  }

  return new Hono()
    .get('/appapi/mallUser/cart/queryByUser', (context) =>
      answer(
        context,
        accountIn(context).cart.map((line) => lineRow(world, line)),
      ),
    )
    .post('/appapi/mallUser/cart/add', async (context) => {
      const { idGoods, idSku, count } = await bodyOf(context)
      const goods = catalogue.goodsWith(idGoods)
      if (!goods) return refuse(context, '商品不存在')
      const added = put(accountIn(context), { goods, sku: goods.skus.find(({ id }) => id === idSku) ?? null, count })
      return 'fault' in added ? refuse(context, added.fault) : answer(context, added.line.count, { msg: '加入购物车成功' })
    })
    .post('/appapi/mallUser/cart/update/:id/:count', (context) => {
      const { id, count } = context.req.param()
      const line = accountIn(context).cart.find((one) => String(one.id) === id)
      if (!line) return refuse(context, '该商品已不在购物车中')
      const fault = shop.whyNot({ ...line, count: Number(count) })
      if (fault && Number(count) >= line.count) return refuse(context, fault)
      line.count = Math.max(1, Number(count))
      return answer(context, line.count)
    })
    .post('/appapi/mallUser/cart/remove/:id', (context) => {
      const { cart } = accountIn(context)
      const place = cart.findIndex(({ id }) => String(id) === context.req.param('id'))
      if (place < 0) return refuse(context, '该商品已不在购物车中')
      cart.splice(place, 1)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/mallUser/cart/addByOrderId/:id', (context) => {
      const order = shop.orders.find(({ id }) => String(id) === context.req.param('id'))
      if (!order) return refuse(context, '订单不存在')
      const account = accountIn(context)
      const left = order.lines.filter(({ goods, sku }) => goods.isOnSale && stockLeft({ goods, sku }) > 0)
      if (left.length === 0) return refuse(context, '订单中的商品已售罄')
      for (const line of left) put(account, { ...line, count: Math.min(line.count, stockLeft(line)) })
      return answer(context)
    })
    .get('/appapi/mallUser/favorite/ifLike/:id', (context) =>
      answer(context, accountIn(context).favourites.includes(Number(context.req.param('id')))),
    )
    .get('/appapi/mallUser/favorite/list', (context) => {
      const found = accountIn(context).favourites.flatMap((id) => catalogue.goodsWith(id) ?? [])
      return answer(
        context,
        found.map((goods) => ({ ...goodsRow(world, goods), idGoods: goods.id })),
      )
    })
    .post('/appapi/mallUser/favorite/:act{add|dislike}/:id', (context) => {
      const { act, id } = context.req.param()
      const goods = catalogue.goodsWith(id)
      if (!goods) return refuse(context, '商品不存在')
      const account = accountIn(context)
      account.favourites = account.favourites.filter((one) => one !== goods.id)
      if (act === 'add') account.favourites.unshift(goods.id)
      return answer(context)
    })
}
