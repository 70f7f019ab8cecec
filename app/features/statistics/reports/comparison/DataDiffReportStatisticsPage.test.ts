import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const channel = '/appapi/dataAnalysis/allianceBusiness'
const partners = '/appapi/dataAnalysis/directSales'
const all = '/appapi/dataAnalysis/getMonthTotal'
const section = (name: string) => page.getByRole('region', { name })
const today = dayjs().format('YYYY-MM-DD')
const thisMonth = dayjs().format('YYYY-MM-01')
const lastMonth = dayjs().subtract(1, 'month').format('YYYY-MM-01')

test('each comparison loads separately, and can be retried if it fails', async () => {
  await openApp('/dataDiffReportStatistics', {
    before: () => {
      answerInstead({ path: channel, body: envelope({ list: [] }) })
      answerInstead({ path: partners, body: envelope(null, 500, '服务繁忙'), times: 2 })
    },
  })
  const again = section('合伙人(每日)').getByText('服务繁忙，点击重试')
  await expect.element(again).toBeVisible()
  await expect.element(section('渠道(每日)').getByText('暂无数据')).toBeVisible()
  const figures = section('总计').getByRole('rowheader')
  await expect.element(figures).toHaveLength(4)
  expect(sentTo(all)).toEqual([{ firstTime: lastMonth, secondTime: thisMonth, agentTenantType: 1, type: 2 }])

  await again.click()
  await expect.element(section('合伙人(每日)').getByRole('rowheader')).toHaveLength(4)
  await expect.element(section('合伙人(每月)').getByText('服务繁忙，点击重试')).toBeVisible()
})

test('the heading names the periods that are shown, and a period can’t be compared with itself', async () => {
  await openApp('/dataDiffReportStatistics')
  const months = section('渠道(每月)')
  const [earlier, later] = [lastMonth, thisMonth].map((month) => `${dayjs(month).month() + 1}月`)
  await expect.element(months.getByText(`${earlier} VS ${later}进度`)).toBeVisible()
  const yearBefore = `${dayjs(lastMonth).year() - 1}年`
  const asked = () => sentTo(channel).filter(({ type }) => type === 2)

  const chooseYearBefore = async () => {
    await months.getByRole('button', { name: '第一个时间' }).click()
    await page.getByRole('spinbutton', { name: '年' }).getByText(yearBefore).click()
    await button('确认').click()
  }
  refuseOnce(channel, '服务繁忙')
  await chooseYearBefore()
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  await expect.element(months.getByRole('button', { name: '第一个时间' })).toHaveTextContent(lastMonth.slice(0, 7))

  await chooseYearBefore()
  await expect.poll(() => asked()).toHaveLength(3)
  expect(asked()[2]).toMatchObject({ firstTime: dayjs(lastMonth).subtract(1, 'year').format('YYYY-MM-DD'), secondTime: thisMonth })

  const days = section('渠道(每日)')
  await days.getByRole('button', { name: '第二个时间' }).click()
  const yesterday = dayjs(today).subtract(1, 'day')
  for (const [wheel, text] of [
    ['年', `${yesterday.year()}年`],
    ['月', `${yesterday.month() + 1}月`],
    ['日', `${yesterday.date()}日`],
  ] as const)
    await page.getByRole('spinbutton', { name: wheel }).getByText(text, { exact: true }).click()
  await button('确认').click()
  await expect.element(page.getByText('时间不能选择同一天')).toBeVisible()
  await expect.element(days.getByRole('button', { name: '第二个时间' })).toHaveTextContent(today)
})

test('a wrong choice can be corrected before its figures have loaded', async () => {
  await openApp('/dataDiffReportStatistics')
  const total = section('总计')
  await expect.element(total.getByRole('rowheader')).toHaveLength(4)
  const thisYear = dayjs(lastMonth).year()
  answerLater({ path: all, body: envelope({ list: [] }), times: 1 })
  for (const year of [thisYear - 2, thisYear - 1]) {
    await total.getByRole('button', { name: '第一个时间' }).click()
    await page.getByRole('spinbutton', { name: '年' }).getByText(`${year}年`).click()
    await button('确认').click()
    await expect.poll(() => sentTo(all).at(-1)!.firstTime).toBe(`${year}${lastMonth.slice(4)}`)
  }
})
