import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const path = '/appapi/channelAgent/dataList'
const today = dayjs().format('YYYY-MM-DD')
const firstParams = {
  beginTime: today,
  endTime: today,
  desc: true,
  pageNum: 1,
  pageSize: '40',
  agentType: 2,
  order: 'saleAmount',
  status: null,
  searchKey: '',
  agentTenantType: 1,
}

const bodyWithDealer = (agentName: string) => envelope({ total: 90, records: [{ agentName }] })
const row = (agentName: string) => page.getByRole('rowheader', { name: agentName })
const expectRequestCount = (number: number) => expect.poll(() => sentTo(path)).toHaveLength(number)

test('sorts, pages and filters; a new filter begins at the first page', async () => {
  await openApp('/agentDetailReportStatistics')
  await expect.element(button('2')).toBeVisible()
  expect(sentTo(path)).toEqual([firstParams])

  await button('类型').click()
  await expect.element(page.getByRole('columnheader', { name: '类型' })).toHaveAttribute('aria-sort', 'ascending')
  await button('类型').click()
  await expect.element(page.getByRole('columnheader', { name: '类型' })).toHaveAttribute('aria-sort', 'descending')
  await button('2').click()
  await expect.element(button('2')).toHaveAttribute('aria-current', 'page')
  const sortedParams = { ...firstParams, order: 'tag' }
  expect(sentTo(path).slice(1)).toEqual([{ ...sortedParams, desc: false }, sortedParams, { ...sortedParams, pageNum: 2 }])

  await button('筛选').click()
  await page.getByPlaceholder('请输入经销商名称关键字').fill('法律')
  await button('选择状态').click()
  await page.getByText('解约').last().click()
  await button('确认').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expectRequestCount(5)
  expect(sentTo(path)[4]).toEqual({ ...sortedParams, searchKey: '法律', status: 0 })

  await button('筛选').click()
  await button('重置').click()
  await expectRequestCount(6)
  expect(sentTo(path)[5]).toEqual(sortedParams)
})

test('late and failed responses change neither the rows nor the page number', async () => {
  await openApp('/agentDetailReportStatistics', { before: () => answerInstead({ path, status: 400, times: 1 }) })
  const retryLink = page.getByText('获取失败，点击重试')
  await expect.element(retryLink).toBeVisible()
  answerInstead({ path, body: bodyWithDealer('第一家'), times: 1 })
  await retryLink.click()
  await expect.element(row('第一家')).toBeVisible()

  const respond = answerLater({ path, body: bodyWithDealer('迟到的'), times: 1 })
  await button('2').click()
  await expectRequestCount(3)
  answerInstead({ path, body: bodyWithDealer('第三家'), times: 1 })
  await button('3').click()
  await expect.element(row('第三家')).toBeVisible()
  await respond()
  await expect.element(row('第三家')).toBeVisible()
  await expect.element(button('3')).toHaveAttribute('aria-current', 'page')

  refuseOnce(path, '服务繁忙')
  await button('1').click()
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  await expect.element(row('第三家')).toBeVisible()
  await expect.element(button('3')).toHaveAttribute('aria-current', 'page')

  const respondToSearch = answerLater({ path, body: bodyWithDealer('找到的'), times: 1 })
  await button('筛选').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expectRequestCount(6)
  await button('2').click() // The app ignores this tap, because the search is about to replace these pages.
  await respondToSearch()
  await expect.element(row('找到的')).toBeVisible()
  await expect.element(button('1')).toHaveAttribute('aria-current', 'page')

  answerInstead({ path, body: envelope(null), times: 1 })
  await button('类型').click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await expect.element(row('找到的')).not.toBeInTheDocument()
})

test('rejects a date range that ends before it begins', async () => {
  await openApp('/agentDetailReportStatistics', {
    args: { beginTime: new Date(2024, 4, 7, 15), endTime: new Date(2024, 4, 7, 9), isAll: true },
  })
  await expectRequestCount(1)
  expect(sentTo(path)[0]).toMatchObject({ beginTime: '2024-05-07', endTime: '2024-05-07', agentType: null })
  await button('筛选').click()
  for (const [name, day, errorText] of [
    ['开始日期', '8日', '开始时间不能大于结束时间！'],
    ['结束日期', '6日', '结束时间不能小于开始时间！'],
  ] as const) {
    await page.getByRole('button', { name }).click()
    await page.getByText(day, { exact: true }).click()
    await button('确认').click()
    await expect.element(page.getByText(errorText)).toBeVisible()
    await expect.element(page.getByRole('button', { name })).toHaveTextContent('2024-05-07')
  }
})
