import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo } from '../../../../test/app'
import { pushNamed } from '../../../core/pages/navigator'

test('lists coupons by status', async () => {
  const path = '/appapi/mallCoupon/mylist'
  await openApp('/myCoupon')
  await expect.element(page.getByText('满39.0元可用').first()).toBeVisible()
  answerInstead({ path, body: envelope({ records: [] }) })
  await page.getByRole('tab', { name: '已使用' }).click()
  await expect.element(page.getByRole('tabpanel', { name: '已使用' }).getByText('暂无数据')).toBeVisible()
  expect(sentTo(path)).toEqual([null, 1].map((useStatus) => ({ pageNum: 1, pageSize: 10, useStatus })))
})

test('the selection page returns the tapped coupon', async () => {
  await openApp('/searchCustomers')
  const orderRequest = { cartIds: null, goodsId: 126, skuId: 12601, count: 1 }
  const chosenCoupon = pushNamed('/selectCoupon', { args: orderRequest })
  await page.getByText('春季满减券').click()
  expect(await chosenCoupon).toMatchObject({ name: '春季满减券', discount: 30 })
  expect(sentTo('/appapi/mallCoupon/getUsableList')).toMatchObject([orderRequest])
})
