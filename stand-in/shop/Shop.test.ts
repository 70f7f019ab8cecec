/*
 * Checks the shop with its own sample data: reserving and returning stock and coupons, the range
 * of prices, and shipping by timer. Each test creates its own Shop, whose catalogue has its own
 * goods, so stock taken in one test is not missing in another.
 */
import dayjs from 'dayjs'
import { expect, onTestFinished, test, vi } from 'vitest'
import { createWorld } from '../World'
import { couponStatuses, couponStatusOf } from './coupons'
import { placeExampleOrders } from './exampleOrders'
import { orderStatuses, Shop, stockLeft } from './Shop'

test('cancelling an order returns its goods and coupon, paying does not', () => {
  const shop = new Shop(createWorld(['http://localhost']))
  const user = shop.world.people.users[0]!
  const goods = shop.catalogue.goods.find(({ skus }) => skus.some(({ stock }) => stock > 3))!
  const sku = goods.skus.find(({ stock }) => stock > 3)!
  const line = { id: 1, goods, sku, count: 3 }
  const stockBefore = stockLeft(line)
  const [coupon] = shop.usableCoupons(user, [line])
  const [homeAddress] = shop.accountOf(user).addresses

  const order = shop.order(user, [line], homeAddress!, { coupon })
  // The discount is in yuan and the other amounts are in fen, hence the factor 100.
  expect(order.price.realPrice).toBe(sku.price * 3 + goods.expressFee - coupon!.discount * 100)
  expect(stockLeft(line)).toBe(stockBefore - 3)
  expect(shop.usableCoupons(user, [line])).not.toContain(coupon)
  shop.cancel(order)
  expect([stockLeft(line), couponStatusOf(coupon!)]).toEqual([stockBefore, couponStatuses.open])

  const secondOrder = shop.order(user, [line], homeAddress!)
  shop.pay(secondOrder)
  // The repeated payment must change nothing. Stock is still only 3 lower, because ordering takes
  // it and paying does not.
  shop.pay(secondOrder)
  expect([secondOrder.status, stockLeft(line)]).toEqual([orderStatuses.paid, stockBefore - 3])
  // Only stockBefore - 3 pieces are left, so asking for stockBefore must fail.
  expect(shop.findFault({ ...line, count: stockBefore })).toContain('库存不足')
})

test('the example goods include extreme prices, and each SKU has a value for every dimension', () => {
  const { catalogue } = new Shop(createWorld(['http://localhost']))
  const prices = catalogue.goods.map(({ price }) => price)
  expect([Math.min(...prices), Math.max(...prices)]).toEqual([1, 10_000_000])
  expect(catalogue.goods.length).toBeGreaterThanOrEqual(56)
  for (const { tree, skus } of catalogue.goods) {
    // Goods without SKUs pass, since every is true for an empty list.
    expect(skus.every(({ code, price }) => code.split(',').length === tree.length && Number.isInteger(price))).toBe(true)
  }
})

test('paid orders are shipped soon, also those that were paid before the back end started', () => {
  // Has to come before the example orders, whose payments start the timers. Only setTimeout is
  // faked, so dates keep following the real clock.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const shop = new Shop(createWorld(['http://localhost']))
  placeExampleOrders(shop)
  // Keeps the order objects themselves, so their status can be read again after the timers have
  // run.
  const paidOrders = shop.orders.filter(({ status }) => status === orderStatuses.paid)
  for (const { shipping, createTime } of shop.orders) if (shipping) expect(dayjs(shipping.time).diff(createTime, 'hour')).toBe(2)
  vi.runAllTimers()
  // Two of each user's example orders are paid, those with index 1 and 8, so ten belong to five
  // users.
  expect(paidOrders.map(({ status }) => status)).toEqual(Array(10).fill(orderStatuses.shipped))
})
