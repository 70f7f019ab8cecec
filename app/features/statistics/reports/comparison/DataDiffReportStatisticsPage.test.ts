import dayjs from 'dayjs'
import { expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { serverClock } from '../../../../platform/serverClock'

const channelPath = '/appapi/dataAnalysis/allianceBusiness'
const partnersPath = '/appapi/dataAnalysis/directSales'
const totalPath = '/appapi/dataAnalysis/getMonthTotal'
const section = (name: string) => page.getByRole('region', { name })
const today = dayjs().format('YYYY-MM-DD')
const thisMonth = dayjs().format('YYYY-MM-01')
const lastMonth = dayjs().subtract(1, 'month').format('YYYY-MM-01')

test('each comparison loads separately, and can be retried if it fails', async () => {
  await openApp('/dataDiffReportStatistics', {
    before: () => {
      answerInstead({ path: channelPath, body: envelope({ list: [] }) })
      answerInstead({ path: partnersPath, body: envelope(null, 500, '服务繁忙'), times: 2 })
    },
  })
  const retryLink = section('合伙人(每日)').getByText('服务繁忙，点击重试')
  await expect.element(retryLink).toBeVisible()
  await expect.element(section('渠道(每日)').getByText('暂无数据')).toBeVisible()
  const figures = section('总计').getByRole('rowheader')
  await expect.element(figures).toHaveLength(4)
  expect(sentTo(totalPath)).toEqual([{ firstTime: lastMonth, secondTime: thisMonth, agentTenantType: 1, type: 2 }])

  await retryLink.click()
  await expect.element(section('合伙人(每日)').getByRole('rowheader')).toHaveLength(4)
  await expect.element(section('合伙人(每月)').getByText('服务繁忙，点击重试')).toBeVisible()
})

test('compares the current month with the last one, even if the clock of the phone is wrong', async () => {
  const serverTime = dayjs().add(2, 'month')
  serverClock.set(serverTime.unix())
  onTestFinished(() => serverClock.set(dayjs().unix()))
  await openApp('/dataDiffReportStatistics')
  const firstTime = serverTime.subtract(1, 'month').format('YYYY-MM-01')
  await expect.poll(() => sentTo(totalPath)).toMatchObject([{ firstTime, secondTime: serverTime.format('YYYY-MM-01') }])
})

test('the heading names the periods that are shown, and a period can’t be compared with itself', async () => {
  await openApp('/dataDiffReportStatistics')
  const monthSection = section('渠道(每月)')
  const [earlierMonth, laterMonth] = [lastMonth, thisMonth].map((month) => `${dayjs(month).month() + 1}月`)
  await expect.element(monthSection.getByText(`${earlierMonth} VS ${laterMonth}进度`)).toBeVisible()
  const yearBefore = `${dayjs(lastMonth).year() - 1}年`
  const monthRequests = () => sentTo(channelPath).filter(({ type }) => type === 2)

  const chooseYearBefore = async () => {
    await monthSection.getByRole('button', { name: '第一个时间' }).click()
    await page.getByRole('spinbutton', { name: '年' }).getByText(yearBefore).click()
    await button('确认').click()
  }
  refuseOnce(channelPath, '服务繁忙')
  await chooseYearBefore()
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  await expect.element(monthSection.getByRole('button', { name: '第一个时间' })).toHaveTextContent(lastMonth.slice(0, 7))

  await chooseYearBefore()
  await expect.poll(() => monthRequests()).toHaveLength(3)
  expect(monthRequests()[2]).toMatchObject({ firstTime: dayjs(lastMonth).subtract(1, 'year').format('YYYY-MM-DD'), secondTime: thisMonth })

  const daySection = section('渠道(每日)')
  await daySection.getByRole('button', { name: '第二个时间' }).click()
  const yesterday = dayjs(today).subtract(1, 'day')
  for (const [wheel, text] of [
    ['年', `${yesterday.year()}年`],
    ['月', `${yesterday.month() + 1}月`],
    ['日', `${yesterday.date()}日`],
  ] as const)
    await page.getByRole('spinbutton', { name: wheel }).getByText(text, { exact: true }).click()
  await button('确认').click()
  await expect.element(page.getByText('时间不能选择同一天')).toBeVisible()
  await expect.element(daySection.getByRole('button', { name: '第二个时间' })).toHaveTextContent(today)
})

test('a wrong choice can be corrected before its figures have loaded', async () => {
  await openApp('/dataDiffReportStatistics')
  const totalSection = section('总计')
  await expect.element(totalSection.getByRole('rowheader')).toHaveLength(4)
  const thisYear = dayjs(lastMonth).year()
  answerLater({ path: totalPath, body: envelope({ list: [] }), times: 1 })
  for (const year of [thisYear - 2, thisYear - 1]) {
    await totalSection.getByRole('button', { name: '第一个时间' }).click()
    await page.getByRole('spinbutton', { name: '年' }).getByText(`${year}年`).click()
    await button('确认').click()
    await expect.poll(() => sentTo(totalPath).at(-1)!.firstTime).toBe(`${year}${lastMonth.slice(4)}`)
  }
})
