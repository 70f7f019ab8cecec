import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, queriesTo, refuseOnce, waitUntilLoaded } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const path = '/appapi/warzone/getDataGather'
const lastMonth = dayjs().subtract(1, 'month').startOf('month')

test('the title names the week that is shown, and changes only with the figures', async () => {
  await openApp('/weekStatistics', { args: { monthDate: lastMonth.toDate(), weekDateIndex: 2 } })
  const title = page.getByRole('heading')
  await expect.element(page.getByRole('table')).toBeVisible()
  await expect.element(title).toHaveTextContent(`合伙人${lastMonth.month() + 1}月第2周看板`)
  const sentQuery = queriesTo(path)[0]!
  expect(sentQuery).toMatchObject({ monthStart: lastMonth.format('YYYY-MM-DD'), pageNum: '1', pageSize: '10', searchKey: '', orderBy: '' })
  expect(dayjs(sentQuery.weekStart).day()).toBe(1)

  await button('筛选').click()
  await button(/选择周/).click()
  await page.getByRole('spinbutton').getByText('第3周').click()
  await button('确认').click()
  await expect.element(title.first()).toHaveTextContent('第2周')
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(title).toHaveTextContent('第3周')
})

test('if the weeks fail to load, the board keeps its week instead of showing the whole month', async () => {
  await openApp('/weekStatistics')
  await expect.element(page.getByRole('table')).toBeVisible()
  const title = page.getByRole('heading').element().textContent!
  expect(title).toMatch(/第\d周/)
  refuseOnce('/appapi/warzone/getMonthWeek', '服务繁忙')
  await button('筛选').click()
  await button('重置').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('服务繁忙')
  await waitUntilLoaded()
  await expect.element(page.getByRole('heading')).toHaveTextContent(title)
  expect(queriesTo(path)).toHaveLength(1)
})
