/*
 * Fills a new shop with orders that pass through its own methods, so that stock, sales and coupons
 * agree with them. Each order is created as unpaid and then moved to its status, with number and
 * age set afterwards. Statuses for which the shop has no method are assigned directly at the end.
 */
import { shopCustomers, shopOrderOf } from '../chat/seed/createExampleServiceCases'
import { hoursAgo } from '../shared/times'
import { couponOf, couponOffers } from './coupons'
import { orderStatuses, type Shop, type ShopOrder } from './Shop'

const { unpaid, cancelled, shipped, done } = orderStatuses

/** Creates orders of every status, and the orders that cards in customers' chats refer to. */
export function placeExampleOrders(shop: Shop) {
  const { catalogue, world } = shop
  const goodsOnSale = catalogue.goods.filter((goods) => goods.isOnSale && goods.ownStock > 20)

  for (const [userIndex, user] of world.people.users.entries()) {
    const [homeAddress] = shop.accountOf(user).addresses
    // Counts down because new orders go to the front of the list: index 0, only 3 hours old, must
    // come last.
    for (let index = 13; index >= 0; index--) {
      // User 1 at index 5 starts at 5 * 3 + 1 = 16 and, the index being odd, gets two goods, 16
      // and 17.
      const lines = goodsOnSale
        .slice((index * 3 + userIndex) % 40, ((index * 3 + userIndex) % 40) + 1 + (index % 2))
        .map((goods, lineIndex) => ({
          id: shop.nextId(),
          goods,
          sku: goods.skus.find(({ stock }) => stock > 5) ?? null,
          count: lineIndex + 1,
        }))
      const order = shop.order(user, lines, homeAddress!, { message: index % 4 ? '' : '请在工作日送货' })
      // Fourteen orders pass through the seven statuses twice.
      moveTo(shop, order, (index % 7) + 1, { orderSn: `S2026${100_200 + userIndex * 1000 + index * 37}`, hours: 3 + index * 40 })
    }
  }

  const [contracts] = catalogue.goods
  const [serviceAddress] = shop.accountOf(shop.service).addresses
  for (const customer of shopCustomers(world.people)) {
    const line = { id: shop.nextId(), goods: contracts!, sku: contracts!.skus[0]!, count: 1 }
    const coupon = couponOf(couponOffers[0]!, shop.nextId())
    const order = shop.order(null, [line], { ...serviceAddress!, name: customer.name, tel: customer.mobile }, { coupon })
    moveTo(shop, order, done, { orderSn: shopOrderOf(customer), hours: 76 })
  }
}

/**
 * Sets the number, age and status of an example order. An order with the status "paid" changes to "shipped" soon afterwards,
 * because `shop.pay` starts a timer for that.
 */
function moveTo(shop: Shop, order: ShopOrder, status: number, { orderSn, hours }: { orderSn: string; hours: number }) {
  Object.assign(order, { orderSn, createTime: hoursAgo(hours) })
  if (status === unpaid) return
  if (status === cancelled) return shop.cancel(order)
  shop.pay(order)
  // Shipping is dated two hours after the order was created. The timer started by the payment
  // later finds the order no longer paid and does nothing.
  if (status >= shipped) shop.ship(order, hoursAgo(hours - 2))
  order.status = status
}
