import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, queriesTo, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { map } from '../../../records/mapping'
import type { OrderModel } from '../../../records/shop'

const listPath = '/appapi/mallUser/order/getOrders'
const tabPanel = (tab: string) => page.getByRole('tabpanel', { name: tab })

test('lists orders by status, with buttons to confirm or cancel them', async () => {
  await openApp('/orderList', { args: { tab: 3 } })
  const confirmButtons = tabPanel('待收货').getByRole('button', { name: '确认收货' })
  await expect.poll(() => confirmButtons.elements()).toHaveLength(2)
  expect(queriesTo(listPath)).toEqual([{ orderStatus: '3', pageNum: '1', pageSize: '10' }])
  await confirmButtons.first().click()
  await button('确定').click()
  await expect.poll(() => confirmButtons.elements()).toHaveLength(1)

  await page.getByRole('tab', { name: '待付款' }).click()
  const unpaidOrders = tabPanel('待付款').getByRole('button', { name: /^订单S/ })
  await expect.poll(() => unpaidOrders.elements()).toHaveLength(2)
  const orderSn = unpaidOrders.first().element().ariaLabel!.slice('订单'.length)
  answerInstead({ path: `/appapi/mallUser/order/cancel/${orderSn}`, isLost: true, times: 1 })
  answerInstead({ path: `/appapi/mallUser/order/${orderSn}`, status: 500, times: 2 })
  await button('更多').first().click()
  await button('取消订单').click()
  await button('确定').click()
  await expect.poll(() => unpaidOrders.elements()).toHaveLength(1)

  await page.getByRole('tab', { name: '全部' }).click()
  await expect.poll(() => queriesTo(listPath).at(-1)).toEqual({ pageNum: '1', pageSize: '10' })
  await expect.element(tabPanel('全部').getByText('已取消').first()).toBeVisible()
})

test('an order that was paid elsewhere can’t be paid again', async () => {
  await openApp('/orderList', { args: { tab: 1 } })
  await expect.poll(() => button('继续支付').elements()).toHaveLength(2)
  await button('继续支付').first().click()
  await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
  const { result } = await QLYNetwork.request(map, listPath, { method: 'get', queryParams: queriesTo(listPath)[0], home: true })
  const { records, ...otherFields } = result as { records: object[] }
  answerInstead({ path: listPath, body: envelope({ ...otherFields, records: records.slice(1) }) })
  pop()
  await expect.poll(() => button('继续支付').elements()).toHaveLength(1)
})

test('the recipient of an unpaid order can be changed, and changed again after a lost response', async () => {
  await openApp('/orderList', { args: { tab: 1 } })
  await tabPanel('待付款')
    .getByRole('button', { name: /^订单S/ })
    .first()
    .click()
  await expect.element(page.getByText('应付款')).toBeVisible()
  const bottoms = ['取消订单', '修改地址', '继续支付'].map((name) => button(name).last().element().getBoundingClientRect().bottom)
  expect(new Set(bottoms).size).toBe(1)
  const changeButton = button('修改地址').last()
  const nameField = page.getByPlaceholder('收货人姓名')
  await changeButton.click()
  await nameField.fill('王秘书')
  await page.getByPlaceholder('请选择省/市/区').click()
  await page.getByText('徐汇区').click()
  await button('确定').click()
  const savePath = '/appapi/mallUser/order/updateOrderAddress'
  answerInstead({ path: savePath, isLost: true, times: 1 })
  answerInstead({ path: `/appapi/mallUser/order/${(navigator.topPage!.args as OrderModel).orderSn}`, status: 500, times: 2 })
  await button('保存').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await nameField.fill('李经理')
  await button('保存').click()
  await expect.element(page.getByText('李经理')).toBeVisible()
  await changeButton.click()
  await nameField.fill('王秘书')
  answerInstead({ path: savePath, isLost: true, times: 1 })
  await button('保存').click()
  await expect.element(page.getByText('王秘书')).toBeVisible()
  await expect.element(page.getByText(/^上海市徐汇区世纪大道/)).toBeVisible()
  const [sentOrder] = sentTo(savePath)
  expect(sentOrder).toMatchObject({ consignee: '王秘书', province: '上海市', city: '上海市', district: '徐汇区', areaCode: '310104' })
})

test('buying an order again adds its goods to the cart', async () => {
  await openApp('/shopIndex')
  const order = {
    id: 1,
    orderSn: 'S1',
    orderStatus: 5,
    realPrice: 1990,
    items: [{ id: 1, name: '签字笔', price: 1990, count: 1 }],
  }
  answerInstead({ path: listPath, body: envelope({ records: [{ ...order, id: null }, order], hasNext: false }) })
  answerInstead({ path: '/appapi/mallUser/cart/addByOrderId/1', body: envelope(null, 200, '已加入购物车') })
  await openPage('/orderList')
  await expect.element(page.getByText('￥19.90').first()).toBeVisible()
  expect(page.getByText('实付金额').query()).toBeNull()
  await button('再次购买').first().click()
  await expect.poll(shownToasts).toEqual(['订单id为空'])
  await button('再次购买').last().click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/shopIndex'])
  await expect.element(button('购物车')).toHaveAttribute('aria-current', 'page')
})

test('goods that were deleted after a lost response can be bought again', async () => {
  await openApp('/shopIndex', { args: { tab: 3 } })
  const goods = page.getByRole('checkbox', { name: '选择刑法一本通' })
  const orderAgain = async () => {
    await openPage('/orderList', { tab: 4 })
    await button('再来一单').first().click()
  }
  answerInstead({ path: '/appapi/mallUser/cart/addByOrderId/40152', isLost: true, times: 1 })
  await orderAgain()
  await expect.poll(shownToasts).toHaveLength(1)
  pop()
  await expect.element(goods).toBeInTheDocument()
  await button('删除').nth(1).click()
  await expect.element(goods).not.toBeInTheDocument()
  await orderAgain()
  await expect.element(goods).toBeInTheDocument()
})
