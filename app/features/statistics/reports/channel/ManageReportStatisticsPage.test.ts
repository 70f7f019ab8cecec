import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, queriesTo } from '../../../../../test/app'
import { button } from '../../../../../test/button'

const path = '/appapi/channelStaff/dataGather'
const sentQueries = () => queriesTo(path)

test('filters the report by manager, keyword and status', async () => {
  await openApp('/manageReportStatistics')
  const managers = page.getByRole('rowheader')
  await expect.element(managers.nth(1)).toBeVisible()
  expect(sentQueries()).toMatchObject([{ order: 'monthRank', desc: 'true', status: '1', manage: '', searchKey: '' }])
  const name = managers.nth(1).element().textContent!

  await button('筛选').click()
  await page.getByPlaceholder('请输入经销商名称关键字').fill(name)
  await button('请选择').click()
  await page.getByRole('spinbutton').getByText(name).click()
  await button('确认').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(managers).toHaveLength(2)
  expect(managers.elements().map(({ textContent }) => textContent)).toEqual([name, '合计'])

  await button('筛选').click()
  await button('选择状态').click()
  await page.getByText('无效').last().click()
  await button('确认').click()
  await page.getByRole('dialog').getByRole('button', { name: '筛选' }).click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await expect.poll(() => sentQueries().at(-1)).toMatchObject({ status: '0', searchKey: name, manage: expect.stringMatching(/\d/) })
})
