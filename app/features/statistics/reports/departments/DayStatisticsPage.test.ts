import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, queriesTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const path = '/appapi/warzone/getDaysDataGather'
const sentQueries = () => queriesTo(path)

test('sorts by any column, the largest value first, and keeps the order for another keyword', async () => {
  await openApp('/dayStatistics', { args: new Date(2024, 1, 29, 18) })
  await expect.element(page.getByText('2月1号')).toBeVisible()
  const firstQuery = { monthStart: '2024-02-01', searchKey: '', pageNum: '1', pageSize: '40', orderBy: '', agentTenantType: '1' }
  expect(sentQueries()).toEqual([firstQuery])

  for (const [title, orderBy] of [
    [button('金额').first(), 'saleAmount_01 desc'],
    [button('金额').first(), 'saleAmount_01 asc'],
    [button('户数').nth(1), 'userCount_02 desc'],
    [button('类型'), 'agentTag desc'],
  ] as const) {
    await title.click()
    await expect.poll(() => sentQueries().at(-1)).toEqual({ ...firstQuery, orderBy })
  }

  page.getByRole('table').element().parentElement!.scrollTo(1e6, 0)
  await expect.element(page.getByText('2月29号')).toBeInTheDocument()
  await button('金额').last().click()
  await expect.poll(() => sentQueries().at(-1)).toEqual({ ...firstQuery, orderBy: 'sumSaleAmount desc' })

  await button('筛选').click()
  await page.getByPlaceholder('输入关键词').fill('华南三部')
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  const departmentNames = page.getByRole('rowheader')
  await expect.element(departmentNames).toHaveLength(2)
  expect(departmentNames.elements().map(({ textContent }) => textContent)).toEqual(['华南三部', '合计'])
  expect(sentQueries().at(-1)).toEqual({ ...firstQuery, searchKey: '华南三部', orderBy: 'sumSaleAmount desc' })
})

test('a report that is sorted by the 31st can change to a shorter month', async () => {
  await openApp('/dayStatistics', { args: new Date(2024, 2, 1) })
  await expect.element(page.getByText('3月1号')).toBeVisible()
  page.getByRole('table').element().parentElement!.scrollTo(1e6, 0)
  await expect.element(page.getByText('3月31号')).toBeInTheDocument()
  await button('户数').nth(-2).click()
  await expect.poll(() => sentQueries().at(-1)).toMatchObject({ orderBy: 'userCount_31 desc' })

  await button('筛选').click()
  await button(/选择年月/).click()
  await page.getByRole('spinbutton', { name: '月' }).getByText('2月', { exact: true }).click()
  await button('确认').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(page.getByText('2月29号')).toBeInTheDocument()
  expect(sentQueries().at(-1)).toMatchObject({ monthStart: '2024-02-01', orderBy: '' })
})
