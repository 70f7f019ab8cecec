import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator } from '../../../core/pages/navigator'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'
import { authenticationText } from './BillMinePage'

test.each([
  ['2', '1', '个人认证'],
  ['2', '2', '律师认证'],
  ['2', '3', '企业认证'],
  ['2', null, '企业认证'],
  ['1', '2', '审核中'],
  ['0', '1', '未认证'],
  [null, null, '未认证'],
])('verification status %s of user type %s is shown as %s', (autherizedStatus, autherizedUserType, text) => {
  expect(authenticationText({ autherizedStatus, autherizedUserType })).toBe(text)
})

test('shows the balance, and refreshes it after the wallet was open and on a push about an order', async () => {
  const path = '/appapi/appUser/details'
  await openApp('/billMine', { before: () => answerInstead({ path, body: envelope({ usableMoney: 100, isRealname: true }) }) })
  await expect.element(page.getByText('100.0')).toBeVisible()
  await button('实名认证').click()
  await expect.poll(shownToasts).toEqual(['已实名认证'])
  await page.getByText('账户余额(元)').click()
  await expect.poll(() => navigator.topPage).toMatchObject({ name: '/myWallet', args: '100.0' })
  answerInstead({ path, body: envelope({ usableMoney: 40.5 }) })
  navigator.back()
  await expect.element(page.getByText('40.5')).toBeVisible()

  answerInstead({ path, body: envelope({ usableMoney: 1160.5 }) })
  LawMarketOrderPush.fire({ orderId: '8' })
  await expect.element(page.getByText('1160.5')).toBeVisible()
})
