import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo } from '../../../../test/app'
import { button } from '../../../../test/button'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'

const path = '/appapi/lawMarketOrder/myOrderList'
const tab = (name: string) => page.getByRole('tab', { name, exact: true })
const ordersResponse = (id: number, cityName: string) => envelope({ records: [{ id, cityName, orderStatus: 0 }], hasNext: false })

test('shows each response under the tab and filter that it was requested for', async () => {
  let respond = async () => {}
  await openApp('/applyForList', {
    before: () => {
      respond = answerLater({ path, body: ordersResponse(1, '发单城'), times: 1 })
    },
  })
  await expect.poll(() => sentTo(path)).toEqual([{ pageNum: 1, pageSize: 10, orderStatus: null, searchType: 1 }])
  answerInstead({ path, body: ordersResponse(2, '接单城'), times: 1 })
  await tab('我的接单').click()
  await expect.element(page.getByText('接单城')).toBeVisible()
  await respond()
  answerInstead({ path, body: ordersResponse(3, '失败城'), times: 1 })
  await tab('已失败').click()
  await expect.element(page.getByText('失败城')).toBeVisible()
  expect(sentTo(path).slice(1)).toMatchObject([
    { orderStatus: null, searchType: 2 },
    { orderStatus: 5, searchType: 2 },
  ])
  await expect.element(page.getByText('发单城')).not.toBeInTheDocument()

  answerInstead({ path, status: 500 })
  await tab('我的发单').click()
  await expect.element(tab('已失败')).not.toBeInTheDocument()
  await expect.element(page.getByText('发单城')).toBeVisible()
})

test('refreshes the orders after a change on another tab or on another phone', async () => {
  await openApp('/billIndex', { before: () => answerInstead({ path, body: ordersResponse(1, '旧单城') }) })
  await button('我的订单').click()
  await expect.element(page.getByText('旧单城')).toBeVisible()
  await button('协作中心').click()
  answerInstead({ path, body: ordersResponse(2, '新单城') })
  await button('我的订单').click()
  await expect.element(page.getByText('新单城')).toBeVisible()
  answerInstead({ path, body: ordersResponse(2, '有人应征') })
  LawMarketOrderPush.fire({ orderId: '2' })
  await expect.element(page.getByText('有人应征')).toBeVisible()
})
