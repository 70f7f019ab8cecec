import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'

const path = '/appapi/lawMarketOrder/list'
const ordersResponse = (caseDetails: string) => envelope({ records: [{ id: 1, caseDetails }], hasNext: false })

test('filters and sorts the orders, and ignores a late response', async () => {
  await openApp('/billIndex', { user: '苏文清' })
  await expect.element(page.getByText('买卖合同纠纷').first()).toBeVisible()
  const defaultParams = {
    pageNum: 1,
    pageSize: 10,
    provinceCode: null,
    cityCode: null,
    areaCode: null,
    sort: 'ai',
    lawMarketTopBizKindId: null,
  }
  expect(sentTo(path)).toEqual([defaultParams])

  const respondLate = answerLater({ path, body: ordersResponse('来晚了'), times: 1 })
  await button('智能排序').click()
  await button('时间排序').click()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  answerInstead({ path, body: ordersResponse('新的类型'), times: 1 })
  await button('全部类型').click()
  await button('异地查档').click()
  await expect.element(page.getByText('新的类型')).toBeVisible()
  await respondLate()
  await expect.element(page.getByText('新的类型')).toBeVisible()
  await expect.element(button('异地查档')).toBeVisible()
  await expect.poll(() => sentTo(path).at(-1)).toEqual({ ...defaultParams, sort: 'create_time', lawMarketTopBizKindId: 2 })

  await button('全国').click()
  await button('浙江省').click()
  await button('杭州市').click()
  await expect.element(button('浙江省杭州市')).toBeVisible()
  await expect.poll(() => sentTo(path).at(-1)).toMatchObject({ provinceCode: '11000', cityCode: '11001' })
})

test.each([
  [{ isUseLawMarket: false, lawMarketHint: '升级中' }, '升级中'],
  [{ isUseLawMarket: null }, '即将与您见面，敬请期待！'],
])('while the marketplace is closed, the button to publish an order only shows a message', async (config, toast) => {
  await openApp('/collaboratingCentre')
  answerInstead({ path: '/publicApi/sys/getCommonConfig', body: envelope(config) })
  await button('发单').click()
  await expect.poll(shownToasts).toEqual([toast])
})

test('a long city name gets less space than the description of the case', async () => {
  const cityName = '海西蒙古族藏族自治州德令哈市柯鲁柯镇'
  const records = [{ id: 1, caseDetails: '买卖合同纠纷', cityName }]
  await openApp('/collaboratingCentre', { before: () => answerInstead({ path, body: envelope({ records }) }) })
  await expect.element(page.getByText('买卖合同纠纷')).toBeVisible()
  const [detailsWidth, cityWidth] = ['买卖合同纠纷', cityName].map((text) => page.getByText(text).element().getBoundingClientRect().width)
  expect(detailsWidth).toBeGreaterThan(cityWidth!)
})
