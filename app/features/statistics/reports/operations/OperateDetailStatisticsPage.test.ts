import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, sentTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const path = '/appapi/operate/statistics/getBiOperationDataList'

test.each([
  ['2024-01', '2023-12'],
  ['2024-1', '2023-12'],
  ['2024-10', '2024-09'],
  ['2024-12', '2024-11'],
  ['全部', null],
  [undefined, null],
])('opened with %s, the report requests %s as its first month', async (endTime, beginTime) => {
  await openApp('/operateDetailStatistics', { args: endTime })
  await expect.element(page.getByRole('heading', { name: '每月明细' })).toBeVisible()
  await expect.poll(() => sentTo(path)).toEqual([{ beginTime, endTime: endTime ?? null, agentTenantType: 1 }])
})

test('a value that applies to the whole table is shown only once', async () => {
  await openApp('/operateDetailStatistics', { args: '2024-05' })
  await expect.element(page.getByText('2024-05')).toHaveLength(1)
  await expect.element(page.getByRole('rowheader')).toHaveLength(3)
})

test('a tap on a column title hides the controls', async () => {
  await openApp('/operateDetailStatistics', { args: '2024-05' })
  await page.getByText('月份').click()
  await expect.element(button('横屏')).not.toBeInTheDocument()
})
