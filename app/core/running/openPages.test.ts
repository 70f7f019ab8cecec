import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, openPage, shownToasts, stubPages } from '../../../test/app'
import { lifecycleChanged } from '../../platform/app'
import { UserLoginEntity } from '../../records/user'
import { completeSignOut, returnToLogin } from '../account/returnToLogin'
import { StorageManager } from '../account/StorageManager'
import { StaleData } from '../events'
import { navigator, type PageName, pop, pushOffAllNamed } from '../pages/navigator'
import { restoreOpenPages, saveOpenPages } from './openPages'

/** Simulates that the phone kills the app in the background, and the user opens it again. */
async function restart() {
  for (const route of navigator.routes.toReversed()) navigator.close(route)
  StorageManager.currentTabIndex = 0
  await restoreOpenPages()
}

async function openAppWithPages(...pages: [PageName, unknown?][]) {
  onTestFinished(saveOpenPages())
  await openApp('/')
  stubPages('/report')
  for (const [name, args] of pages) await openPage(name, args)
  lifecycleChanged.fire('paused')
}

test('reopens the pages with their arguments after the app was killed', async () => {
  const args = { id: 2n ** 60n, name: '林建国' }
  await openAppWithPages(['/announcement'], ['/report', args], ['/modifyLoginPassWord', true])
  await restart()
  expect(navigator.openRouteNames, 'without the forced change of the password').toEqual(['/', '/announcement', '/report'])
  expect(navigator.topPage!.args).toEqual(args)
  await restart()
  expect(navigator.openRouteNames, 'not again, because one of them may have crashed the app').toEqual([])
})

test("reopens only the pages below a page whose arguments can't be stored", async () => {
  await openAppWithPages(['/announcement'], ['/report', { onDone: () => {} }], ['/searchCustomers'])
  await restart()
  expect(navigator.openRouteNames).toEqual(['/', '/announcement'])
})

test('closing a reopened page refreshes the pages below it', async () => {
  const onStaleData = vi.fn()
  onTestFinished(StaleData.on(onStaleData))
  await openAppWithPages(['/announcement'], ['/report'])
  await restart()
  onStaleData.mockClear()
  pop({ chosen: 1 })
  await expect.poll(shownToasts).toEqual(['应用曾被关闭，请重新选择'])
  expect(onStaleData).toHaveBeenCalledOnce()
  pop()
  await expect.poll(() => onStaleData).toHaveBeenCalledTimes(2)
})

const logIn = (userId: string) => StorageManager.setUserDetails(UserLoginEntity.create({ userId, token: `token-${userId}` }))

test.each<[string, () => unknown]>([
  ['a user who comes back much later', () => vi.setSystemTime(Date.now() + 3_600_000)],
  ['a user who has lost the login', returnToLogin],
  [
    'another user, once the first has signed out',
    async () => {
      completeSignOut()
      await logIn('another')
    },
  ],
  [
    'another user, once the first has lost the login',
    async () => {
      returnToLogin()
      await logIn('another')
    },
  ],
])('reopens no pages for %s', async (_who, change) => {
  await openAppWithPages(['/announcement'])
  await change()
  await restart()
  expect(navigator.openRouteNames).toEqual([])
})

test('the login page keeps the phone number if the app is killed while the user looks up the code', async () => {
  onTestFinished(saveOpenPages())
  await openApp('/login', { user: null, hasAgreed: true, before: () => (StorageManager.isFirstLaunch = false) })
  pushOffAllNamed('/phoneLogin')
  const field = page.getByPlaceholder('请输入手机号')
  await field.fill('13800000001')
  lifecycleChanged.fire('paused')
  await restart()
  expect(navigator.openRouteNames).toEqual(['/phoneLogin'])
  await expect.element(field).toHaveValue('13800000001')
})
