import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, openPage } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'

const breadcrumbNames = () =>
  page
    .getByRole('navigation', { name: '路径' })
    .last()
    .getByRole('button')
    .elements()
    .map(({ textContent }) => textContent)

test('subcategories open on top of their category, breadcrumbs lead back to it, and a button leads to the home page', async () => {
  await openApp('/')
  await openPage('/courseCategory', { id: 101, categoryName: '销售技巧' })
  await button('电话沟通').click()
  await expect.element(page.getByRole('heading', { name: '电话沟通' })).toBeVisible()
  await button('开场与约见').click()
  await expect.poll(breadcrumbNames).toEqual(['电话沟通', '开场与约见'])
  pop()
  await expect.poll(breadcrumbNames).toEqual(['电话沟通'])
  await button('开场与约见').click()
  await expect.poll(breadcrumbNames).toHaveLength(2)
  await button('电话沟通').last().click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/', '/courseCategory', '/courseDetail'])
  await button('回到首页').click()
  expect(navigator.openRouteNames).toEqual(['/'])
})
