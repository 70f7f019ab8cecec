import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { accountStore } from '../../../core/account/accountStore'
import { returnToLogin } from '../../../core/account/returnToLogin'
import { StorageManager } from '../../../core/account/StorageManager'
import { QLYAppLifecycleState } from '../../../core/events'
import { navigator } from '../../../core/pages/navigator'
import { wait } from '../../../platform/wait'
import { wechat, wechatResponses } from '../../../platform/wechat'

const codeLogin = page.getByRole('switch', { name: '允许验证码登录' })

test('SMS login is switched on with an SMS code, and off with a tap, even if a response is lost', async () => {
  await openApp('/systemSet', {
    before: () =>
      void StorageManager.updateUser({ phoneNumber: '13911112222', realPhoneNumber: '13800000003', suid: 9003, enableLogin: false }),
  })
  await codeLogin.click()
  const sheet = page.getByRole('dialog', { name: '输入短信验证码' })
  await expect.element(sheet.getByText('验证码已发送至 139****2222')).toBeVisible()
  await expect.element(sheet.getByRole('button', { name: /^\d\ds后重试$/ })).toBeDisabled()
  expect(sentTo('/publicApi/login/sendSmsCode')).toEqual([{ phoneNumber: '13800000003', path: '/mobileLogin', smsBizType: 5 }])

  for (const path of ['enableLogin', 'cancelLogin']) answerInstead({ path: `/appapi/agentLogin/${path}`, isLost: true, times: 1 })
  await userEvent.keyboard('2468')
  await expect.element(codeLogin).toBeChecked()
  await expect.element(sheet).not.toBeInTheDocument()
  expect(sentTo('/appapi/agentLogin/enableLogin')).toEqual([{ suid: 9003, code: '2468' }])
  expect(StorageManager.userLoginEntity?.enableLogin).toBe(true)

  answerInstead({ path: '/appapi/agentLogin/cancelLogin', status: 502, times: 1 })
  await codeLogin.click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await codeLogin.click()
  await expect.element(codeLogin).not.toBeChecked()
  expect(sentTo('/appapi/agentLogin/cancelLogin')).toEqual([{ suid: 9003 }, { suid: 9003 }])
})

test('binding WeChat requests a new code although the old token is valid, and unbinding deletes the token', async () => {
  const { promise: requestedState, resolve } = Promise.withResolvers<string>()
  vi.spyOn(wechat, 'auth').mockImplementation(async (_scope, state) => resolve(state))
  await openApp('/systemSet', {
    before: () => {
      StorageManager.wechatAccessToken = 'earlier'
      StorageManager.wechatAccessTokenExpire = Number.MAX_SAFE_INTEGER
    },
  })
  await button('微信绑定 未绑定').click()
  wechatResponses.fire({ kind: 'auth', errCode: 0, code: 'wechat-1234.once', state: await requestedState })
  await expect.element(button('微信绑定 微信用户1234')).toBeVisible()
  await expect.poll(() => StorageManager.wechatAccessTokenExpire).toBeLessThan(Date.now())
  expect(StorageManager.wechatAccessTokenExpire).toBeGreaterThan(Date.now() / 1000)
  expect(StorageManager.wechatAccessToken).not.toBe('earlier')

  answerInstead({ path: '/appapi/appUser/wechatUnbind', isLost: true, times: 1 })
  await button(/微信绑定/).click()
  await button('确定').click()
  await expect.element(button('微信绑定 未绑定')).toBeVisible()
  expect([StorageManager.wechatAccessToken, StorageManager.wechatAccessTokenExpire]).toEqual([null, null])
})

test('an account is deleted only if the back end confirms it', async () => {
  const { people } = await openApp('/systemSet', { before: () => (StorageManager.wechatAccessToken = 'token') })
  const remove = async (answer = '确定注销') => {
    await button('注销账号').click()
    await page.getByPlaceholder('请输入当前登录手机号').fill(people.users[2]!.mobile)
    await button(answer).click()
  }
  await remove('放弃注销')
  refuseOnce('/appapi/appUser/trueDelete', '账号下还有未完成的订单')
  await remove()
  await expect.poll(shownToasts).toContain('账号下还有未完成的订单')
  answerInstead({ path: '/appapi/appUser/trueDelete', status: 404, times: 1 })
  await remove()
  await expect.poll(shownToasts).toContain('接口地址不存在')
  expect(navigator.openRouteNames).toEqual(['/systemSet'])

  await remove()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/login'])
  expect([StorageManager.isLoggedIn, StorageManager.wechatAccessToken]).toEqual([false, null])
  expect(people.users.map(({ nickname }) => nickname)).not.toContain('林建国')
})

test.each([
  { outcome: 'deleted if the back end agrees', body: undefined, expectedDraft: null },
  { outcome: 'kept if the back end refuses', body: envelope(null, 500, '账号下还有未完成的订单'), expectedDraft: '未发' },
])('if the login ends while an account is being deleted, its local data is $outcome', async ({ body, expectedDraft }) => {
  const { people } = await openApp('/systemSet')
  void accountStore.set('draft', '未发')
  const path = '/appapi/appUser/trueDelete'
  const respond = answerLater({ path, body, times: 1 })
  await button('注销账号').click()
  await page.getByPlaceholder('请输入当前登录手机号').fill(people.users[2]!.mobile)
  await button('确定注销').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  expect(accountStore.get('isSigningOut')).toBeNull() // otherwise the next start would delete the data, even if the back end refuses
  returnToLogin()
  expect(accountStore.get('draft')).toBe('未发')
  await respond()
  await wait(0) // until the response is processed
  expect(accountStore.get('draft')).toBe(expectedDraft)
  expect(shownToasts()).toEqual([])
})

test('the state of WeChat reminders follows the back end, and stays when a response has no data', async () => {
  const path = '/appapi/bindMp/isBind'
  await openApp('/wechatNotifySet', { args: false })
  const row = (state: string) => page.getByRole('button', { name: `微信通知 ${state}` })
  const resumeApp = async (body: string) => {
    const previousCount = sentTo(path).length
    answerInstead({ path, body, times: 1 })
    QLYAppLifecycleState.fire('resumed')
    await expect.poll(() => sentTo(path)).toHaveLength(previousCount + 1)
  }
  await expect.element(row('推荐开启 去开启')).toBeVisible()
  await resumeApp(envelope(true))
  await expect.element(row('已开启')).toBeVisible()
  await resumeApp(envelope(false, 500, '服务器异常'))
  await resumeApp(envelope(null))
  await row('已开启').click()
  const { length: previousCount } = sentTo(path)
  answerInstead({ path: '/appapi/bindMp/closeMsgPush', isLost: true, times: 1 })
  await button('确认关闭').click()
  await expect.element(row('推荐开启 去开启')).toBeVisible()
  expect(sentTo('/appapi/bindMp/closeMsgPush')).toHaveLength(1)

  // `hasHappened` sends one request, and the refresh of the state another.
  await expect.poll(() => sentTo(path)).toHaveLength(previousCount + 2)
  await waitForResponses(path)
  await resumeApp(envelope(true))
  const respond = answerLater({ path, body: envelope(true), times: 1 })
  QLYAppLifecycleState.fire('resumed')
  await row('已开启').click()
  await button('确认关闭').click()
  await expect.element(row('推荐开启 去开启')).toBeVisible()
  await respond()
  await expect.element(row('推荐开启 去开启')).toBeVisible()
})
