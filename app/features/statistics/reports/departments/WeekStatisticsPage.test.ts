import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, queriesTo } from '../../../../../test/app'

const path = '/appapi/warzone/getDataGather'
const lastMonth = dayjs().subtract(1, 'month').startOf('month')

test('the title names the week whose figures are shown, and a chosen one only with them', async () => {
  await openApp('/weekStatistics', { args: { monthDate: lastMonth.toDate(), weekDateIndex: 2 } })
  const title = page.getByRole('heading')
  await expect.element(page.getByRole('table')).toBeVisible()
  await expect.element(title).toHaveTextContent(`合伙人${lastMonth.month() + 1}月第2周看板`)
  const sent = queriesTo(path)[0]!
  expect(sent).toMatchObject({ monthStart: lastMonth.format('YYYY-MM-DD'), pageNum: '1', pageSize: '10', searchKey: '', orderBy: '' })
  expect(dayjs(sent.weekStart).day()).toBe(1)

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByRole('button', { name: '选择周' }).click()
  await page.getByRole('spinbutton').getByText('第3周').click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect.element(title.first()).toHaveTextContent('第2周')
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(title).toHaveTextContent('第3周')
})
