/*
 * Gives each user fourteen orders in changing states and adds one order without a user. All are
 * created by the shop, which takes their stock, and then brought to their state. Payment is only
 * noted as a status here, so it starts no shipping timer and counts no sales.
 */
import { hoursAgo } from '../shared/times'
import { type Order, orderStatuses, type Shop } from './Shop'

const { unpaid, cancelled, shipped, done } = orderStatuses

/** Orders of every state, and the one that a customer tells of in a chat. */
export function placeFirstOrders(shop: Shop) {
  const { catalogue, world } = shop
  const onSale = catalogue.goods.filter((goods) => goods.isOnSale && goods.ownStock > 20)

  for (const [place, user] of world.people.users.entries()) {
    const [home] = shop.accountOf(user).addresses
    for (let index = 13; index >= 0; index--) {
      // The start wraps around at 40: index 13 and place 2 give 41 % 40 = 1, so the order gets
      // goods 1 and 2.
      const lines = onSale.slice((index * 3 + place) % 40, ((index * 3 + place) % 40) + 1 + (index % 2)).map((goods, at) => ({
        id: shop.nextId(),
        goods,
        sku: goods.skus.find(({ stock }) => stock > 5) ?? null,
        count: at + 1,
      }))
      const order = shop.order(user, lines, home!, { message: index % 4 ? '' : '请在工作日送货' })
      standsAt(shop, order, (index % 7) + 1, {
        orderSn: `S2026${100_200 + place * 1000 + index * 37}`,
        createTime: hoursAgo(3 + index * 40),
      })
    }
  }

  const [contracts] = catalogue.goods
  const line = { id: shop.nextId(), goods: contracts!, sku: contracts!.skus[0] ?? null, count: 1 }
  const [to] = shop.accountOf(shop.service).addresses
  const order = shop.order(null, [line], { ...to!, name: '李女士', tel: '13900007919' })
  standsAt(shop, order, done, { orderSn: 'SC2026060200093817', createTime: hoursAgo(700) })
}

/** Brings an order to where it stands today. */
function standsAt(shop: Shop, order: Order, status: number, facts: Pick<Order, 'orderSn' | 'createTime'>) {
  Object.assign(order, facts)
  if (status === unpaid) return
  if (status === cancelled) return shop.cancel(order)
  // The order must count as paid first, because ship ignores orders in any other status.
  order.status = orderStatuses.paid
  if (status >= shipped) shop.ship(order, hoursAgo(2))
  // Moves orders past shipped on to their final status, which ship doesn't know.
  order.status = status
}
