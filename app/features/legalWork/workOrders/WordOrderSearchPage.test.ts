import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp, sentTo } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator } from '../../../core/pages/navigator'

const path = '/appapi/serviceLog/list'
const commonParams = { pageSize: 10, groupId: 'g3001' }

test('finds a group’s work orders by status and file name, and loads further pages with the same filter', async () => {
  await openApp('/wordOrderSearch', { args: 'g3001' })
  await expect.element(page.getByText('预计完成时间').first()).toBeVisible()
  await button('全部').click()
  const filter = page.getByRole('dialog', { name: '工单状态' })
  await filter.getByRole('button', { name: '已交付' }).click()
  await expect.element(page.getByText('预计完成时间')).not.toBeInTheDocument()
  await expect.element(button('已交付')).toBeVisible()

  await page.getByPlaceholder('请输入文件名').fill('没有搜索')
  page.getByText('查看详情').last().element().scrollIntoView()
  await expect.poll(() => sentTo(path)).toHaveLength(3)
  expect(sentTo(path)).toEqual([
    { ...commonParams, pageNum: 1, status: null, searchKey: '' },
    { ...commonParams, pageNum: 1, status: 2, searchKey: '' },
    { ...commonParams, pageNum: 2, status: 2, searchKey: '' },
  ])

  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await page.getByPlaceholder('请输入文件名').fill('法律意见书')
  await button('搜索').click()
  await page.getByText('查看详情').first().click()
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/wordOrderDetail', args: 3004 })
})
