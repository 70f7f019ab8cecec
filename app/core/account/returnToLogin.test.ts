import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerLater, openApp, sentTo, startBackEnd } from '../../../test/app'
import { button } from '../../../test/button'
import { store } from '../../platform/store'
import { UserLoginEntity } from '../../records/user'
import { AccountEnd } from '../events'
import { navigator, pop, pushNamed } from '../pages/navigator'
import { completeSignOut, returnToLogin } from './returnToLogin'
import { StorageManager } from './StorageManager'

const path = '/appapi/common/submitAppComplain'
const field = page.getByPlaceholder('请描述您的内容')
const logIn = (userId: string) => StorageManager.setUserDetails(UserLoginEntity.create({ userId, token: `token-${userId}` }))

async function openReport() {
  void pushNamed('/report')
  await expect.element(field).toBeVisible()
}

async function writeReport() {
  await openApp('/searchCustomers')
  await openReport()
  await field.fill('冒充客服')
}

test.each([
  ['signs out', completeSignOut, ''],
  ['loses the login, and another user logs in', returnToLogin, '0'],
])('deletes all data of an account when its user %s', async (_how, endLogin, idSuffix) => {
  await writeReport()
  const { userId } = StorageManager.userLoginEntity!
  StorageManager.wechatAccessToken = 'token'
  await StorageManager.saveContractViewDate('g1')
  endLogin()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/login'])
  await logIn(userId + idSuffix)
  expect(JSON.stringify(store.names().map(store.get))).not.toMatch(/冒充客服|"token"/)
  expect(StorageManager.hasUserViewedContractToday('g1')).toBe(false)
  await openReport()
  await expect.element(field).toHaveValue('')
})

test('unsent input survives a lost login of the same user', async () => {
  await writeReport()
  const { userId } = StorageManager.userLoginEntity!
  returnToLogin()
  await logIn(userId!)
  await openReport()
  await expect.element(field).toHaveValue('冒充客服')
})

test('if the stored data can’t be read, the first login keeps it, but the login of another user then deletes it', async () => {
  await startBackEnd({ user: null })
  const onAccountEnd = vi.fn()
  onTestFinished(AccountEnd.on(onAccountEnd))
  vi.spyOn(store, 'isRead').mockReturnValue(false)
  await logIn('one')
  expect(onAccountEnd).not.toHaveBeenCalled()
  await logIn('another')
  expect(onAccountEnd).toHaveBeenCalledOnce()
})

test('a form that is closed while it is sent, and then sent again, arrives once', async () => {
  await writeReport()
  const respond = answerLater({ path })
  const submitButton = button('提交')
  await submitButton.click()
  await expect.element(field).not.toHaveFocus()
  pop()
  await openReport()
  await expect.element(field).toHaveValue('冒充客服')
  await submitButton.click()
  await respond()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/searchCustomers'])
  expect(sentTo(path)).toHaveLength(1)
  await openReport()
  await expect.element(field).toHaveValue('')
})
