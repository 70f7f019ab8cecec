import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { StorageManager } from '../../core/account/StorageManager'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { CommonRequest } from '../../core/requests/CommonRequest'

const path = '/appapi/appUser/updatePassword'
const submit = () => button('提交').click()

test('changes the password, and logs out', async () => {
  const { people } = await openApp('/modifyLoginPassWord', { user: '陈雨晴' })
  await submit()
  await expect.poll(shownToasts).toContain('请输入旧密码')
  await page.getByLabelText('旧密码').fill('wrong')
  await page.getByLabelText('新密码').fill('better-password')
  await submit()
  await expect.poll(shownToasts).toContain('旧密码错误，请重新输入')
  expect(StorageManager.isLoggedIn).toBe(true)

  await page.getByLabelText('旧密码').fill('quillory123')
  await submit()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/login'])
  expect(sentTo(path).at(-1)).toEqual({ password: 'better-password', oldPassword: 'quillory123' })
  expect(StorageManager.isLoggedIn).toBe(false)
  expect(people.users[0]!.password).toBe('better-password')
})

test('a change whose response is lost is not retried, because the old password may no longer be valid', async () => {
  await openApp('/modifyLoginPassWord')
  answerInstead({ path, status: 502, times: 1 })
  await page.getByLabelText('旧密码').fill('quillory123')
  await page.getByLabelText('新密码').fill('better-password')
  await submit()
  await expect.poll(shownToasts).toHaveLength(1)
  expect(sentTo(path)).toHaveLength(1)
})

test('the page stays open while the back end demands a new password', async () => {
  await openApp('/')
  answerInstead({ path: '/publicApi/sys/getCommonConfig', body: envelope({ isUpdatePass: true }) })
  await CommonRequest.getCommonConfig()
  await expect.element(page.getByText('触发了账号风控')).toBeVisible()
  await expect.element(button('返回')).not.toBeInTheDocument()
  navigator.back()
  await CommonRequest.getCommonConfig()
  expect(navigator.openRouteNames).toEqual(['/', '/modifyLoginPassWord'])

  answerInstead({ path, status: 502, times: 1 })
  await page.getByLabelText('旧密码').fill('quillory123')
  await page.getByLabelText('新密码').fill('better-password')
  await submit()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  expect(StorageManager.isLoggedIn).toBe(true)

  answerInstead({ path: '/publicApi/sys/getCommonConfig', body: envelope({}) })
  await CommonRequest.getCommonConfig()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/'])
})

test('the page can be closed if the back end demands no change', async () => {
  await openApp('/')
  void pushNamed('/modifyLoginPassWord')
  await button('返回').click()
  expect(navigator.openRouteNames).toEqual(['/'])
})
