import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo, setPermissions, shownToasts, stubPages } from '../../test/app'
import { bottomTab, button } from '../../test/button'
import { completeSignOut } from '../core/account/returnToLogin'
import { StorageManager } from '../core/account/StorageManager'
import { CheckVersionUpdate, ImEnter, LoginInvalid } from '../core/events'
import { navigator, pop, pushNamed, pushOffAllNamed } from '../core/pages/navigator'
import { permissionPrompt } from '../core/running/permissionPrompt'
import { app, appLeft, lifecycleChanged, onlineChanged } from '../platform/app'
import { chat, newGroupConversation, newSingleConversation, success } from '../platform/chat'
import { updateEvents, updater } from '../platform/updater'
import { wait } from '../platform/wait'
import { tabsFor } from './tabs'

const permissionsPath = '/appapi/appUser/getPermissionList'

test.each([
  [null, ['工作台', '我的']],
  [['unknown'], ['工作台', '我的']],
  [
    ['group_chat', 'private_chat'],
    ['我的群聊', '单聊', '我的'],
  ],
  [
    ['data_board', 'merchants_board'],
    ['数据看板', '我的'],
  ],
])('the permissions %j open the tabs %j', (keys, labels) => expect(tabsFor(keys).map(({ label }) => label)).toEqual(labels))

test('shows unread messages on the chat tabs, and opens the chat of a tapped notification', async () => {
  await openApp('/', { user: '陈雨晴' })
  stubPages('/consultGroupChat')
  await expect.element(bottomTab('单聊')).toBeVisible()
  StorageManager.imUnReadCount = 120
  await expect.element(bottomTab('99+ 单聊')).toBeVisible()

  const group = newGroupConversation('g1')
  vi.spyOn(chat, 'getConversation').mockResolvedValue(success({ ...group, faceUrl: 'https://p.test/?t=1' }))
  ImEnter.fire(group)
  await expect.element(bottomTab('99+ 我的群聊')).toHaveAttribute('aria-current', 'page')
  await expect.poll(() => navigator.topPage).toMatchObject({ name: '/consultGroupChat', args: { selectedConversation: { groupID: 'g1' } } })
  pop()
  ImEnter.fire(newSingleConversation('u1'))
  await expect.poll(() => navigator.topPage).toMatchObject({ name: '/chat', args: { selectedConversation: { userID: 'u1' } } })
  pop()
  await expect.element(bottomTab('99+ 单聊')).toHaveAttribute('aria-current', 'page')

  appLeft.fire()
  StorageManager.imUnReadCount = 0
  pushOffAllNamed('/') // like a restart: the stored count is shown until the chat service has counted
  await expect.element(bottomTab('99+ 单聊')).toBeVisible()
})

test('keeps the selected tab when permissions add or remove other tabs', async () => {
  const { people } = await openApp('/')
  await bottomTab('我的').click()
  for (const keys of [['winners_list'], ['bill_lading', 'winners_list', 'group_chat'], []]) {
    people.users[2]!.permissions = keys
    onlineChanged.fire(true)
    await expect.poll(() => page.getByRole('navigation').getByRole('button').elements()).toHaveLength(tabsFor(keys).length)
    await expect.element(bottomTab('我的')).toHaveAttribute('aria-current', 'page')
  }
})

test('retries loading the permissions until it succeeds', async () => {
  const prepareBackEnd = () => {
    setPermissions(null)
    answerInstead({ path: permissionsPath, body: envelope(null, 500, '服务繁忙'), times: 2 })
  }
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await openApp('/', { user: '陈雨晴', before: prepareBackEnd })
  const findTabAfterRetry = () => vi.advanceTimersByTime(5000) && bottomTab('单聊').query()
  await expect.poll(findTabAfterRetry).not.toBeNull()
})

test('opens the login page once and shows the reason, even if several responses report a lost login', async () => {
  await openApp('/')
  await expect.element(bottomTab('我的')).toBeVisible()
  for (let index = 0; index < 6; index++) LoginInvalid.fire('账号已停用，请联系管理员')
  await expect.poll(() => navigator.openRouteNames).toEqual(['/login'])
  expect(StorageManager.isLoggedIn).toBe(false)
  await expect.element(page.getByRole('dialog', { name: '温馨提示' }).getByText('账号已停用，请联系管理员')).toBeVisible()
})

test('reloads the permissions when back online or back from the background, but not after a permission prompt', async () => {
  await openApp('/')
  await expect.poll(() => sentTo(permissionsPath)).toHaveLength(1)
  await permissionPrompt.during(Promise.resolve())
  lifecycleChanged.fire('resumed')
  await expect.poll(() => permissionPrompt.isRequestingPermission).toBe(false)
  lifecycleChanged.fire('resumed')
  await expect.poll(() => sentTo(permissionsPath)).toHaveLength(2)
  onlineChanged.fire(true)
  await expect.poll(() => sentTo(permissionsPath)).toHaveLength(3)
})

test('shows the newest notice once, and lets the user close it only after a countdown', async () => {
  await openApp('/', { hasAgreed: true })
  const notice = page.getByRole('dialog')
  await expect.element(notice.getByRole('button', { name: '请阅读全文' })).toBeDisabled()
  await expect.element(notice.getByTitle('公告内容')).toBeVisible()
  await notice.getByRole('button', { name: '我已阅读全文' }).click()
  await expect.element(notice).not.toBeInTheDocument()
  StorageManager.recruitedHint = '还没有再问'
  lifecycleChanged.fire('resumed')
  await expect.poll(() => StorageManager.recruitedHint).not.toBe('还没有再问')
  await fetch('/echo')
  expect(sentTo('/appapi/notice/getDetails/301')).toHaveLength(1)
})

test('drops a notice that arrives after the user has signed out', async () => {
  const path = '/appapi/notice/getDetails/301'
  let respond = async () => {}
  await openApp('/', { hasAgreed: true, before: () => (respond = answerLater({ path, times: 1 })) })
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  completeSignOut()
  await respond()
  expect(page.getByRole('dialog').query()).toBeNull()
})

const newerVersion = { versionsCode: 101, versionsName: '1.1.0', url: '/package.apk', versionDesc: ['更快'], isCompel: '1', isReminder: 1 }

test.each([
  ['offers a newer version', newerVersion, ['立即升级', '取消']],
  ['does not let the user cancel a forced update', { ...newerVersion, isCompel: '0', isSkipAppMarket: true }, ['立即升级', '去应用市场']],
])('%s', async (_what, version, buttonLabels) => {
  await openApp('/', { hasAgreed: true, before: () => answerInstead({ path: '/publicApi/sys/checkVersion', body: envelope(version) }) })
  const dialog = page.getByRole('dialog', { name: '版本更新' })
  await expect.element(dialog.getByText('V1.1.0')).toBeVisible()
  expect(
    dialog
      .getByRole('button')
      .elements()
      .map((element) => element.textContent),
  ).toEqual(buttonLabels)
})

const offerVersion = (version: object) =>
  answerInstead({ path: '/publicApi/sys/checkVersion', body: envelope({ ...newerVersion, ...version }) })

test('a check by the user shows a message if the newer version can’t be installed', async () => {
  await openApp('/', { hasAgreed: true, before: () => offerVersion({ url: null }) })
  await expect.element(bottomTab('我的')).toBeVisible()
  CheckVersionUpdate.fire('versionUpdate')
  await expect.poll(shownToasts).toEqual(['暂时无法更新，请稍后重试'])
})

const pressBack = () => window.dispatchEvent(new PopStateEvent('popstate'))
const progressBar = page.getByRole('progressbar', { name: '正在下载新版本' })

test('delays the notice and the password page until the user has closed a failed update', async () => {
  vi.spyOn(updater, 'start').mockResolvedValue()
  const prepareBackEnd = () => {
    offerVersion({})
    answerInstead({ path: '/publicApi/sys/getCommonConfig', body: envelope({ isUpdatePass: true }) })
  }
  await openApp('/', { hasAgreed: true, before: prepareBackEnd })
  await expect.poll(() => sentTo('/appapi/notice/getDetails/301')).toHaveLength(1)
  const notice = button(/^请阅读全文/)
  await button('立即升级').click()
  await expect.element(progressBar).toBeVisible()
  expect(notice.query()).toBeNull()
  expect(navigator.openRouteNames).toEqual(['/'])
  updateEvents.fire({ status: 'downloadError', value: '' })
  await expect.element(page.getByText('未知错误，请重新打开app')).toBeVisible()
  pressBack()
  await expect.element(page.getByText('未知错误，请重新打开app')).not.toBeInTheDocument()
  await expect.element(notice).toBeVisible()
  expect(navigator.openRouteNames).toEqual(['/', '/modifyLoginPassWord'])
})

test('a forced update can’t be closed, and no other update is offered while it downloads', async () => {
  const countChecks = () => sentTo('/publicApi/sys/checkVersion').length
  const startDownload = vi.spyOn(updater, 'start').mockResolvedValue()
  await openApp('/', { hasAgreed: true, before: () => offerVersion({ isCompel: '0' }) })
  void pushNamed('/searchCustomers')
  await button('立即升级').click()
  await expect.poll(() => startDownload.mock.calls).toEqual([[{ url: '/package.apk', md5: '', fileName: 'quillory.apk' }]])
  updateEvents.fire({ status: 'downloading', value: '40' })
  await expect.element(progressBar).toHaveAttribute('aria-valuenow', '40')

  const previousCount = countChecks()
  CheckVersionUpdate.fire('compelUpdate')
  await expect.poll(countChecks).toBe(previousCount + 1)
  await wait(100)
  expect(page.getByRole('dialog', { name: '版本更新' }).query()).toBeNull()
  pressBack()
  updateEvents.fire({ status: 'checksumError', value: '' })
  pressBack()
  const exit = vi.spyOn(app, 'exit').mockReturnValue()
  await button('重新打开').click()
  expect(exit).toHaveBeenCalledOnce()
})
