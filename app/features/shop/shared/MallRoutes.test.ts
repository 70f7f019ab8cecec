import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, openPage } from '../../../../test/app'
import { navigator } from '../../../core/pages/navigator'
import { MallRoutes, shopTabs } from './MallRoutes'

test('the shop is never open twice', async () => {
  await openApp('/searchCustomers')
  const expectTab = (name: string) =>
    expect.element(page.getByRole('button', { name, exact: true })).toHaveAttribute('aria-current', 'page')
  await openPage('/productDetail', { goodsId: 101 })
  MallRoutes.restart(shopTabs.discover)
  await expectTab('发现')
  await openPage('/myLike')
  await openPage('/productDetail', { goodsId: 101 })
  MallRoutes.restart(shopTabs.cart)
  await expectTab('购物车')
  expect(navigator.openRouteNames).toEqual(['/searchCustomers', '/shopIndex'])
})
