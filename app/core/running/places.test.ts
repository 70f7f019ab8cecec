import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { leavePagesEmpty, openApp, openPage, toldTexts } from '../../../test/app'
import { lifecycle } from '../../platform/app'
import { UserLoginEntity } from '../../records/user'
import { endAccount, leaveAccount } from '../account/leaveAccount'
import { StorageManager } from '../account/StorageManager'
import { LateChange } from '../events'
import { navigator, type PageName, pop, pushOffAllNamed } from '../pages/navigator'
import { comeBackToPlaces, keepPlaces } from './places'

/** The phone ends the app while the user is in another one, and they open it again. */
async function restart() {
  for (const route of navigator.routes.toReversed()) navigator.close(route)
  StorageManager.currentTabIndex = 0
  await comeBackToPlaces()
}

async function openInside(...pages: [PageName, unknown?][]) {
  onTestFinished(keepPlaces())
  await openApp('/')
  leavePagesEmpty('/report')
  for (const [name, args] of pages) await openPage(name, args)
  lifecycle.fire('paused')
}

test('the app opens where the user was, with what the pages were opened with', async () => {
  const args = { id: 2n ** 60n, name: '林建国' }
  await openInside(['/announcement'], ['/report', args], ['/modifyLoginPassWord', true])
  await restart()
  expect(navigator.openRouteNames, 'without the page that only a change leads out of').toEqual(['/', '/announcement', '/report'])
  expect(navigator.topPage!.args).toEqual(args)
  await restart()
  expect(navigator.openRouteNames, 'after a page that has ended the app').toEqual([])
})

test('a page that was opened with more than data ends the way back', async () => {
  await openInside(['/announcement'], ['/report', { onDone: () => {} }], ['/searchCustomers'])
  await restart()
  expect(navigator.openRouteNames).toEqual(['/', '/announcement'])
})

test('what was done on a page counts below it, though nobody waits for its end any more', async () => {
  const onChange = vi.fn()
  onTestFinished(LateChange.on(onChange))
  await openInside(['/announcement'], ['/report'])
  await restart()
  onChange.mockClear()
  pop({ chosen: 1 })
  await expect.poll(toldTexts).toEqual(['应用曾被关闭，请重新选择'])
  expect(onChange).toHaveBeenCalledOnce()
  pop()
  await expect.poll(() => onChange).toHaveBeenCalledTimes(2)
})

const logIn = (userId: string) => StorageManager.setUserDetails(UserLoginEntity.create({ userId, token: `token-${userId}` }))

test.each<[string, () => unknown]>([
  ['a user who comes back much later', () => vi.setSystemTime(Date.now() + 3_600_000)],
  ['nobody, once the login is lost', leaveAccount],
  [
    'the next user',
    async () => {
      endAccount()
      await logIn('another')
    },
  ],
  [
    'who logs in on a phone that another user has lost',
    async () => {
      leaveAccount()
      await logIn('another')
    },
  ],
])('%s finds nothing of it', async (_who, change) => {
  await openInside(['/announcement'])
  await change()
  await restart()
  expect(navigator.openRouteNames).toEqual([])
})

test('the login by code keeps its number while the user looks the code up', async () => {
  onTestFinished(keepPlaces())
  await openApp('/login', { user: null, hasAgreed: true, before: () => (StorageManager.isFirstLaunch = false) })
  pushOffAllNamed('/phoneLogin')
  const field = page.getByPlaceholder('请输入手机号')
  await field.fill('13800000001')
  lifecycle.fire('paused')
  await restart()
  expect(navigator.openRouteNames).toEqual(['/phoneLogin'])
  await expect.element(field).toHaveValue('13800000001')
})
