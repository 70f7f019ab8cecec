import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, queriesTo, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { navigator, pop, removeRouteUntil } from '../../../core/pages/navigator'

const pricePath = '/appapi/mallUser/order/imputedOrderPrice'

async function settleCart(before?: () => void) {
  await openApp('/shopIndex', { args: { tab: 3 }, before })
  await button(/^结算/).click()
  await expect.element(page.getByText(/世纪大道100号/)).toBeVisible()
}

test('orders and pays for the cart, with a coupon, a remark and another address', async () => {
  await settleCart()
  await button(/^优惠券/).click()
  refuseOnce(pricePath, '优惠券已过期')
  await page.getByText('春季满减券').click()
  await expect.poll(shownToasts).toEqual(['优惠券已过期'])
  await button(/^优惠券/).click()
  await page.getByText('春季满减券').click()
  await expect.element(page.getByText('-¥30.00')).toBeVisible()
  await button(/世纪大道100号/).click()
  await page.getByText(/漕溪北路88号/).click()
  await page.getByPlaceholder('请输入备注').fill('周末送货')
  await button('去支付').click()

  await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
  const [{ idCarts, couponUserId, ...otherParams }] = sentTo('/appapi/mallUser/order/save') as [Record<string, any>]
  expect(otherParams).toEqual({ message: '周末送货', idAddress: expect.any(Number) })
  expect([idCarts, sentTo(pricePath).at(-1).couponUserId]).toEqual([sentTo(pricePath)[0].cartIds, couponUserId])
  await button('立即支付').click()
  expect(shownToasts()).toContain('请选择支付方式')
  await page.getByRole('radio', { name: '微信支付' }).click()
  await button('立即支付').click()
  await button('支付成功').click()
  await expect.element(page.getByText('本次交易支付成功')).toBeVisible()
  expect(navigator.openRouteNames).toEqual(['/shopIndex', '/paySuccess'])
  await button('查看订单').click()
  await expect.element(page.getByText('待发货')).toBeVisible()
  await expect.element(page.getByText(/漕溪北路88号/)).toBeVisible()
  await expect.element(page.getByText('周末送货')).toBeVisible()
})

test('a rejected order shows why, and keeps the remark', async () => {
  await settleCart()
  refuseOnce('/appapi/mallUser/order/save', '库存不足')
  await page.getByPlaceholder('请输入备注').fill('急用')
  const cartPath = '/appapi/mallUser/cart/queryByUser'
  const requestCount = queriesTo(cartPath).length
  await button('去支付').click()
  await expect.poll(shownToasts).toEqual(['库存不足'])
  await expect.poll(() => queriesTo(cartPath)).toHaveLength(requestCount + 1) // the cart is refreshed, because the goods are sold out
  await expect.element(page.getByPlaceholder('请输入备注')).toHaveValue('急用')

  answerInstead({ path: '/appapi/mallUser/address/queryByUser', body: envelope([]) })
  await button(/世纪大道100号/).click()
  await expect.element(page.getByText('还没有收货地址')).toBeVisible()
  pop()
  await expect.element(page.getByText('添加收货地址')).toBeVisible()
  await button('去支付').click()
  expect(shownToasts()).toContain('收货地址不能为空！')
})

test('if the addresses have failed to load, the order button loads them instead of ordering', async () => {
  const refuseAddresses = () => refuseOnce('/appapi/mallUser/address/queryByUser', '服务繁忙')
  await openApp('/confirmOrder', { args: { product: { id: 1, count: 1 }, price: { realPrice: 1990 } }, before: refuseAddresses })
  await expect.poll(shownToasts).toEqual(['服务繁忙'])
  await expect.element(page.getByText('选择收货地址')).toBeVisible()
  await button('去支付').click()
  await expect.element(page.getByText(/世纪大道100号/)).toBeVisible()
  expect(shownToasts()).toEqual(['服务繁忙'])
  expect(sentTo('/appapi/mallUser/order/saveByGoods')).toEqual([])
})

const savePath = '/appapi/mallUser/order/save'

test('shows changed prices before ordering, and again before paying', async () => {
  const path = '/appapi/mallUser/cart/queryByUser'
  const respondWithCartPrice = (price: number) =>
    answerInstead({ path, body: envelope([{ id: 1, idGoods: 103, price, count: 2, stock: 9 }]) })
  const respondWithOrderPrice = (price: number) =>
    answerInstead({ path: pricePath, body: envelope({ totalPrice: 2 * price, realPrice: 2 * price }) })
  await openApp('/shopIndex', { args: { tab: 3 }, before: () => respondWithCartPrice(82200) })
  await expect.element(button('结算(2)')).toBeVisible()
  respondWithCartPrice(90000)
  respondWithOrderPrice(90000)
  await button('结算(2)').click()
  await expect.element(page.getByRole('main').getByText('￥900.00')).toBeVisible()
  expect(shownToasts()).toEqual(['商品价格或数量有变化，请核对'])

  answerInstead({ path: savePath, body: envelope({ orderNo: 'S1', price: 328000 }) })
  await button('去支付').click()
  await expect.element(page.getByText(/￥3280\.00/)).toBeVisible()
  expect(navigator.topPage?.name).toBe('/confirmOrder')
  await button('继续支付').click()
  await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
})

test('finds an order after a lost response, even at another price, and opens its payment', async () => {
  await settleCart(() => answerInstead({ path: pricePath, body: envelope({ totalPrice: 1000, realPrice: 1000 }) }))
  await page.getByPlaceholder('请输入备注').fill('急用')
  answerInstead({ path: savePath, status: 500, times: 1 })
  await button('去支付').click()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
  answerInstead({ path: savePath, isLost: true, times: 1 })
  await page.getByPlaceholder('请输入备注').fill('周末送货')
  await button('去支付').click()
  await button('继续支付').click()
  await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
  expect(sentTo(savePath)).toHaveLength(2)
})

test('a failed order is not mistaken for an earlier one of the same goods', async () => {
  await openApp('/shopIndex')
  const openConfirmation = async () => {
    await openPage('/productDetail', { goodsId: 126 })
    await button('马上购买').click()
    await button('确认购买').click()
    await expect.element(page.getByText(/世纪大道100号/)).toBeVisible()
  }
  await openConfirmation()
  await button('去支付').click()
  await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
  const ordersPath = '/appapi/mallUser/order/getOrders'
  const failOrderWith = (msg: string) =>
    answerInstead({ path: '/appapi/mallUser/order/saveByGoods', status: 500, body: envelope(null, 500, msg) })

  refuseOnce(ordersPath, '服务繁忙') // the app can't look up which orders existed before this one
  await openConfirmation()
  await button(/世纪大道100号/).click()
  await page.getByText(/漕溪北路88号/).click()
  failOrderWith('服务器异常')
  await button('去支付').click()
  await expect.poll(shownToasts).toContain('服务器异常')

  removeRouteUntil('/shopIndex')
  await openConfirmation()
  await waitForResponses(ordersPath)
  failOrderWith('服务器维护中')
  await button('去支付').click()
  await expect.poll(shownToasts).toContain('服务器维护中')
  expect(navigator.topPage?.name).toBe('/confirmOrder')
})

test.each([
  ['opens its payment', 200, ['/shopIndex', '/pay'], []],
  ['refers to the list of orders if it can’t be looked up', 500, ['/shopIndex'], ['订单已提交，请到“订单”中付款']],
])('an order without a number in its response %s', async (_, status, pages, toasts) => {
  await settleCart()
  answerInstead({ path: savePath, isLost: true, body: envelope(null) })
  if (status !== 200) answerInstead({ path: '/appapi/mallUser/order/getOrders', status })
  await button('去支付').click()
  await expect.poll(() => navigator.openRouteNames).toEqual(pages)
  expect(shownToasts()).toEqual(toasts)
  expect(sentTo(savePath)).toHaveLength(1)
})

test('long names and descriptions of goods fit the page', async () => {
  const product = { id: 1, name: '合同'.repeat(40), descript: '律师审定，'.repeat(40), price: 1990, count: 1 }
  await openApp('/confirmOrder', { args: { product, price: { realPrice: 1990 } } })
  await expect.element(page.getByText('商品清单')).toBeVisible()
  const { scrollWidth, clientWidth } = page.getByRole('main').element()
  expect(scrollWidth).toBe(clientWidth)
})

/** Pays for the first unpaid order, while the back end can't confirm the payment yet. */
async function payWithoutConfirmation(): Promise<string> {
  await openApp('/orderList', { args: { tab: 1 } })
  await button('继续支付').first().click()
  await page.getByRole('radio', { name: '支付宝' }).click()
  const { orderNo } = navigator.topPage!.args as { orderNo: string }
  answerInstead({ path: '/appapi/mallUser/order/initiateOrderPay', body: envelope({ orderNo: 'P1', orderStr: 'alipay' }) })
  for (const number of ['P1', orderNo]) answerInstead({ path: `/appapi/mallUser/order/${number}`, status: 500 })
  await button('立即支付').click()
  await button('支付成功').click()
  await expect.element(button('支付结果确认中')).toBeDisabled()
  return orderNo
}

test('a confirmed payment opens nothing if the user has opened another page', async () => {
  await payWithoutConfirmation()
  await openPage('/shippingAddress')
  answerInstead({ path: '/appapi/mallUser/order/P1', body: envelope({ payStatus: 2 }) })
  await expect.poll(shownToasts).toContain('支付成功')
  await expect.poll(() => navigator.openRouteNames).toEqual(['/orderList', '/shippingAddress'])
})

test('an order with an unconfirmed payment can’t be paid again', async () => {
  const orderNo = await payWithoutConfirmation()
  await expect.element(button('支付结果确认中')).toHaveFocus()
  pop()
  await expect.element(button('支付结果确认中')).toBeDisabled()
  await button('更多').first().click()
  await button('取消订单').click()
  await expect.poll(shownToasts).toContain('支付结果确认中，请稍候')
  await openPage('/shopOrderDetail', { orderSn: orderNo })
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  expect(shownToasts()).not.toContain('支付失败')
})
