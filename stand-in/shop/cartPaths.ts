/*
 * Serves carts and favourites from the user's shop account. Goods added singly and those of an
 * earlier order take the same way through addToCart, so both are merged with existing lines and
 * checked against the stock. A cart reserves nothing, so the stock can fall below the count of a
 * line. Favourites are stored as ids and looked up when they are listed.
 */
import { type Context, Hono } from 'hono'
import { requireById, requireFound } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { goodsRow, lineRow } from './rows'
import { type OrderLine, type Shop, type ShopAccount, stockLeft } from './Shop'

/** The users' carts and favourites. */
export function cartPaths(shop: Shop) {
  const { world, catalogue } = shop
  const accountIn = (context: Context) => shop.accountOf(userOf(world, context))

  const lineWith = (context: Context, wantedId: string) => requireById(accountIn(context).cart, wantedId, '该商品已不在购物车中')

  /** Adds goods to the cart, or increases their number if they are there already. */
  function addToCart({ cart }: ShopAccount, { goods, sku, count }: Omit<OrderLine, 'id'>): OrderLine {
    // Compares objects, which works because lines hold the catalogue's own goods and SKUs. Goods
    // without SKUs match by null.
    const existingLine = cart.find((line) => line.goods === goods && line.sku === sku)
    // The added count is checked alone first, since the sum could hide a wrong one: 3 in the cart
    // and -1 added would pass as 2.
    shop.check({ goods, sku, count })
    shop.check({ goods, sku, count: count + (existingLine?.count ?? 0) })
    // Created only after both checks, so refused goods leave no line behind. It starts at 0
    // because the count is added below.
    const line = existingLine ?? { id: shop.nextId(), goods, sku, count: 0 }
    if (!existingLine) cart.unshift(line)
    line.count += count
    return line
  }

  return new Hono()
    .get('/appapi/mallUser/cart/queryByUser', (context) =>
      respond(
        context,
        accountIn(context).cart.map((line) => lineRow(world, line)),
      ),
    )
    .post('/appapi/mallUser/cart/add', async (context) => {
      const { idGoods, idSku, count } = await bodyOf(context)
      const goods = requireFound(catalogue.goodsWith(idGoods), '商品不存在')
      // An unknown SKU becomes null, which check refuses if the goods have SKUs.
      const line = addToCart(accountIn(context), { goods, sku: goods.skus.find(({ id }) => id === idSku) ?? null, count })
      return respond(context, line.count, { msg: '加入购物车成功' })
    })
    .post('/appapi/mallUser/cart/update/:id/:count', (context) => {
      const { id, count } = context.req.param()
      const line = lineWith(context, id)
      // Lowering the count is accepted even if the stock has fallen further: with 5 in the cart
      // and 2 in stock, 4 is fine. Zero, signs and fractions don't match the pattern, so check
      // gets to refuse them.
      const isFewer = /^[1-9]\d*$/.test(count) && Number(count) < line.count
      if (!isFewer) shop.check({ ...line, count: Number(count) })
      line.count = Number(count)
      return respond(context, line.count)
    })
    .post('/appapi/mallUser/cart/remove/:id', (context) => {
      const { cart } = accountIn(context)
      cart.splice(cart.indexOf(lineWith(context, context.req.param('id'))), 1)
      return respond(context, null, { msg: '删除成功' })
    })
    .post('/appapi/mallUser/cart/addByOrderId/:id', (context) => {
      const order = requireById(shop.orders, context.req.param('id'), '订单不存在', ({ user }) => user === userOf(world, context))
      const account = accountIn(context)
      const availableLines = order.lines.filter(({ goods, sku }) => goods.isOnSale && stockLeft({ goods, sku }) > 0)
      if (availableLines.length === 0) return refuse(context, '订单中的商品已售罄')
      // Takes what is left if it is less than was ordered: 5 ordered and 2 in stock adds 2.
      for (const line of availableLines) addToCart(account, { ...line, count: Math.min(line.count, stockLeft(line)) })
      return respond(context)
    })
    .get('/appapi/mallUser/favorite/ifLike/:id', (context) =>
      respond(context, accountIn(context).favourites.includes(Number(context.req.param('id')))),
    )
    .get('/appapi/mallUser/favorite/list', (context) => {
      // The empty array makes flatMap drop ids for which there are no goods.
      const favouriteGoods = accountIn(context).favourites.flatMap((id) => catalogue.goodsWith(id) ?? [])
      return respond(
        context,
        favouriteGoods.map((goods) => ({ ...goodsRow(world, goods), idGoods: goods.id })),
      )
    })
    .post('/appapi/mallUser/favorite/:act{add|dislike}/:id', (context) => {
      const { act, id } = context.req.param()
      const goods = requireFound(catalogue.goodsWith(id), '商品不存在')
      const account = accountIn(context)
      // Removing the id in both cases means that adding it again moves it to the front instead of
      // storing it twice.
      account.favourites = account.favourites.filter((goodsId) => goodsId !== goods.id)
      if (act === 'add') account.favourites.unshift(goods.id)
      return respond(context)
    })
}
