import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { navigator } from '../../../core/pages/navigator'
import { RefreshCart } from '../shared/shopEvents'

const addPath = '/appapi/mallUser/cart/add'
const readPath = '/appapi/mallUser/cart/queryByUser'
const openCart = () => openApp('/shopIndex', { args: { tab: 3 } })
const settleButton = (pieces: number) => button(`结算(${pieces})`)
const increaseButton = (index: number) => page.getByRole('button', { name: '增加' }).nth(index)
const checkbox = (name: string | RegExp) => page.getByRole('checkbox', { name })

test('quantities change at once, and the order contains the quantities on the screen', async () => {
  await openCart()
  await expect.element(page.getByText('818.00')).toBeVisible()
  await expect.element(checkbox('全选')).toBeChecked()
  await checkbox(/^选择房屋租赁/).click({ force: true })
  expect(shownToasts()).toEqual(['该商品库存不足'])

  const respond = answerLater({ path: addPath, times: 1 })
  await increaseButton(0).click()
  await increaseButton(0).click()
  await increaseButton(0).click()
  await expect.element(page.getByText('974.00')).toBeVisible()
  await checkbox('选择金属钢笔').click()
  await expect.element(page.getByText('260.00')).toBeVisible()
  await settleButton(5).click()
  expect(navigator.openRouteNames).toEqual(['/shopIndex'])
  await respond()
  await expect.element(page.getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect.element(page.getByText('x5')).toBeVisible()
  expect(sentTo(addPath).map(({ count }) => count)).toEqual([1, 2])
  await expect.element(page.getByText('￥260.00').last()).toBeVisible()
})

test('shows the quantity that the back end returns, and restores the old one after a rejection', async () => {
  await openCart()
  answerInstead({ path: addPath, body: envelope(7), times: 1 })
  await increaseButton(0).click()
  await expect.element(settleButton(10)).toBeVisible()
  refuseOnce(addPath, '每人限购7件')
  await increaseButton(0).click()
  await expect.poll(shownToasts).toEqual(['每人限购7件'])
  refuseOnce(addPath, '')
  await increaseButton(0).click()
  await expect.poll(shownToasts).toContain('请求失败~')
  await expect.element(settleButton(10)).toBeVisible()

  const decreaseButton = page.getByRole('button', { name: '减少' }).nth(1)
  await decreaseButton.click()
  await decreaseButton.click()
  await decreaseButton.click()
  await expect.poll(shownToasts).toContain('该宝贝不能减少了哟~')
  await expect.element(settleButton(8)).toBeVisible()
})

test('two taps on "+" add two, even if the first response is lost', async () => {
  await openCart()
  answerInstead({ path: addPath, isLost: true, times: 1 })
  await increaseButton(0).click()
  await expect.poll(() => sentTo(readPath)).toHaveLength(2)
  await increaseButton(0).click()
  await expect.poll(() => sentTo(addPath)).toHaveLength(2)
  await settleButton(7).click()
  await expect.element(page.getByText('x4')).toBeVisible()
  expect(shownToasts()).toEqual([])
})

test('after a lost response, a quantity that is changed several times ends as the user has set it', async () => {
  await openCart()
  const decreaseButton = page.getByRole('button', { name: '减少' }).first()
  await decreaseButton.click()
  await increaseButton(0).click()
  await expect.poll(() => sentTo(addPath)).toHaveLength(1)
  const { path } = requests.find(({ path }) => path.includes('/cart/update/'))!
  answerInstead({ path, isLost: true, times: 1 })
  refuseOnce(readPath, '服务繁忙')
  await decreaseButton.click()
  await expect.poll(shownToasts).toHaveLength(1)
  await expect.element(settleButton(4)).toBeVisible()
  await increaseButton(0).click()
  await decreaseButton.click()
  await expect.poll(() => requests.filter((request) => request.path === path)).toHaveLength(3)
  const requestCount = sentTo(readPath).length
  RefreshCart.fire('refresh')
  await expect.poll(() => sentTo(readPath)).toHaveLength(requestCount + 1)
  await waitForResponses(readPath)
  await expect.element(settleButton(4)).toBeVisible()
})

test('the order page does not open if the user has switched tabs meanwhile', async () => {
  await openCart()
  const respond = answerLater({ path: '/appapi/mallUser/order/imputedOrderPrice', times: 1 })
  await settleButton(5).click()
  await button('小铺').click()
  await respond()
  expect(navigator.openRouteNames).toEqual(['/shopIndex'])
  await button('购物车').click()
  await settleButton(5).click()
  await expect.element(page.getByRole('heading', { name: '确认订单' })).toBeVisible()
})

test('deleted goods are not restored by a quantity that is still being sent', async () => {
  await openCart()
  const respond = answerLater({ path: addPath, times: 1 })
  await increaseButton(0).click()
  await increaseButton(0).click()
  ;(button('删除').nth(1).element() as HTMLElement).click()
  await respond()
  await expect.poll(() => button('删除').elements()).toHaveLength(2)
  expect(sentTo(addPath).map(({ count }) => count)).toEqual([1, 1])
})

test('goods stay deselected after a reload, and an empty cart links to the shop', async () => {
  await openCart()
  await checkbox('选择金属钢笔').click()
  await expect.element(settleButton(2)).toBeVisible()
  await expect.element(checkbox('全选')).not.toBeChecked()
  const respond = answerLater({ path: readPath, body: envelope([]), times: 1 })
  RefreshCart.fire('refresh')
  await expect.poll(() => sentTo(readPath)).toHaveLength(2)
  await increaseButton(0).click()
  await respond() // This response is stale, because the app has requested it before the tap.
  await expect.element(settleButton(3)).toBeVisible()

  for (let rowCount = 3; rowCount > 0; rowCount--) {
    await expect.poll(() => button('删除').elements()).toHaveLength(rowCount)
    ;(button('删除').first().element() as HTMLElement).click()
  }
  await button('去逛逛').click()
  await expect.element(page.getByRole('button', { name: '小铺' })).toHaveAttribute('aria-current', 'page')
})
