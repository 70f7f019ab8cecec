import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { regionText, showAddressSelector } from './showAddressSelector'

const path = '/publicApi/selectData/areaTree'

test('the user can change the province before choosing a city', async () => {
  await openApp('/searchCustomers')
  const region = showAddressSelector()
  const cityTab = page.getByRole('tab', { name: '请选择' })
  for (const province of ['浙江省', '安徽省']) {
    await page.getByText(province).click()
    await expect.element(cityTab).toHaveFocus()
    await page.getByRole('tab', { name: province }).click()
  }
  await page.getByText('江苏省').dblClick()
  await page.getByText('苏州市').click()
  expect(regionText((await region)!)).toBe('江苏省  苏州市')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('a province can be chosen if it has a list of cities, even an empty one', async () => {
  await openApp('/searchCustomers')
  answerInstead({ path, body: envelope([{ areaName: '甲省' }, { areaName: '乙省', children: [] }]) })
  void showAddressSelector()
  await page.getByText('甲省').click()
  await expect.element(page.getByRole('tab')).toHaveTextContent('请选择')
  await page.getByText('乙省').click()
  await expect.element(page.getByRole('tab', { name: '请选择' })).toHaveAttribute('aria-selected', 'true')
})

test.each([
  ['a failure with a message', envelope(null, 500, '服务繁忙'), '服务繁忙'],
  ['a failure without a message', '{"code":500}', '获取失败'],
])('shows %s, and lets the user retry or leave', async (_, body, message) => {
  await openApp('/searchCustomers')
  answerInstead({ path, body, times: 1 })
  const region = showAddressSelector()
  await expect.element(page.getByRole('alert')).toHaveTextContent(message)
  await button(/点击重试/).click()
  await expect.element(page.getByText('浙江省')).toBeVisible()
  await expect.element(page.getByText('点击重试')).not.toBeInTheDocument()
  navigator.back()
  expect(await region).toBeUndefined()
})
