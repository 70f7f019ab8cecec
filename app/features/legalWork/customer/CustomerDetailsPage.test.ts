import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, queriesTo, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pop } from '../../../core/pages/navigator'
import { clipboard } from '../../../platform/clipboard'
import { links } from '../../../platform/links'

const path = '/appapi/chatGroup/getUserDetails'
const args = { userID: 'c5003', groupID: 'g3001' }
const section = (name: string) => page.getByRole('region', { name })

test('shows a customer section by section, with memberships and contracts', async () => {
  const { people } = await openApp('/customerDetails', { args })
  await expect.element(section('用户信息').getByText(people.customers[2]!.mobile)).toBeVisible()
  expect(queriesTo(path)).toEqual([{ userId: 'c5003', groupId: 'g3001' }])
  await expect.element(section('企业信息')).not.toBeInTheDocument()

  await button(/^会员信息/).click()
  await expect.element(section('会员信息').getByText('标准版')).toBeVisible()
  await expect.element(section('用户信息').getByText('昵称')).not.toBeInTheDocument()

  await button('会员明细').click()
  await expect.element(page.getByText('待生效')).toBeVisible()
  await expect.element(page.getByText('--').first()).toBeVisible()
  pop()

  await button(/^合同信息/).click()
  await page.getByText('债权转让与委托催收三方补充协议').click()
  const lastPage = button('第46页')
  await expect.element(lastPage).not.toBeInViewport()
  lastPage.element().scrollIntoView()
  await lastPage.click()
  await expect.element(page.getByText('46/46')).toBeVisible()
})

test('the photo of a company’s business licence can be saved to the gallery', async () => {
  const { people } = await openApp(null)
  const { imUserId } = people.customers.find(({ userType }) => userType === '企业')!
  await openPage('/customerDetails', { userID: imUserId })
  await button(/^企业信息/).click()
  await button('营业执照').click()
  await button('更多').click()
  await button('保存到相册').click()
  await expect.poll(shownToasts).toEqual(['保存相册成功'])
})

test('never dials or copies a missing number', async () => {
  const dial = vi.spyOn(links, 'dial').mockReturnValue()
  const copy = vi.spyOn(clipboard, 'writeText').mockResolvedValue()
  const relationManagerList = [{ name: '法务', accountName: '苏文清' }, { accountName: '无名' }, { name: '业务员', phone: 13800000001 }]
  await openApp('/customerDetails', { args, before: () => answerInstead({ path, body: envelope({ userType: '3', relationManagerList }) }) })
  await expect.element(page.getByText('法务 - 苏文清 -')).toBeVisible()
  await expect.element(page.getByText('无名')).not.toBeInTheDocument()
  for (const name of ['拨打电话', '拨打法务的电话', '复制法务的手机号']) await button(name).click()
  await expect.poll(shownToasts).toContain('手机号为空')
  expect(dial).not.toHaveBeenCalled()
  expect(copy).not.toHaveBeenCalled()

  await button('拨打业务员的电话').click()
  expect(dial).toHaveBeenCalledExactlyOnceWith('13800000001')
})

test('shows a loading failure once, and retries on tap or when the phone is back online', async () => {
  const ordersPath = '/appapi/appUser/getVipList'
  const failure = envelope(null, 500, '服务繁忙')
  await openApp('/customerDetails', { args, before: () => answerInstead({ path, body: failure, times: 2 }) })
  const retryButton = button('获取失败，点击重试')
  await expect.element(retryButton).toBeVisible()
  expect(page.getByText('服务繁忙').elements()).toHaveLength(1)
  await retryButton.click()
  await expect.poll(() => queriesTo(path)).toHaveLength(2)
  window.dispatchEvent(new Event('online'))
  await expect.element(page.getByText('13910015838').first()).toBeVisible()

  answerInstead({ path: ordersPath, body: failure, times: 1 })
  await button('会员明细').click()
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('生效中')).toBeVisible()
  expect(sentTo(ordersPath)).toEqual([null, null])
})
