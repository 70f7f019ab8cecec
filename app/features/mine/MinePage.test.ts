import { beforeEach, describe, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { sendOptions } from '../../../stand-in/chat/testClients'
import type { World } from '../../../stand-in/World'
import { answerInstead, answerLater, envelope, openApp, sentTo, setPermissions, shownToasts, startBackEnd } from '../../../test/app'
import { button } from '../../../test/button'
import { StorageManager } from '../../core/account/StorageManager'
import { navigator } from '../../core/pages/navigator'
import { chat } from '../../platform/chat'
import { store } from '../../platform/store'
import { wait } from '../../platform/wait'
import { UserLoginEntity } from '../../records/user'
import { tabsFor } from '../../shell/tabs'
import { visibleOffice, visibleTools } from './entries'

const detailsPath = '/appapi/appUser/details'

/** Opens the app on the "me" tab. */
async function openMine() {
  const before = ({ people }: World) => {
    StorageManager.currentTabIndex = tabsFor(people.users[2]!.permissions).length - 1
  }
  const world = await openApp('/', { before })
  await expect.element(page.getByRole('heading', { name: '我的' })).toBeVisible()
  return world
}

describe('the entries of the "me" tab depend on the user', () => {
  beforeEach(async () => void (await startBackEnd({ user: null })))

  const textsOf = (entries: { text: string }[]) => entries.map(({ text }) => text)

  test.each([
    [
      ['mall', 'paymentCode', 'intention_sea'],
      ['意向公海', '法务商城', '付款码'],
    ],
    [['paymentCode'], []],
    [['classroom'], []],
  ])('the permissions %j show the tools %j', (keys, expected) => {
    setPermissions(keys, { mall: '法务商城' })
    expect(textsOf(visibleTools())).toEqual(expected)
  })

  test.each([
    ['only notices before the permissions are known', null, {}, ['公告']],
    ['permitted entries under their own names', ['client_clue', 'classroom', 'mall'], { isbillLading: true }, ['公告', '课程', '客户线索']],
    ['reports only with both flags', [], { isbillLading: true, showReport: true }, ['公告', '人员报备']],
    ['nothing in investment promotion', ['classroom'], { isMerchants: true, isbillLading: true, showReport: true }, []],
  ])('the card "办公" contains %s', (_description, keys, userValues, expected) => {
    setPermissions(keys)
    StorageManager.userLoginEntity = UserLoginEntity.create({ token: 'token', ...userValues })
    expect(textsOf(visibleOffice())).toEqual(expected)
  })
})

test('a changed name is shown at once, and returning from the account page without a change sends no request', async () => {
  const { people } = await openMine()
  await button('林建国 总监').click()
  await button('返回').click()
  await button('林建国 总监').click()
  expect(sentTo(detailsPath)).toHaveLength(1)

  const respond = answerLater({ path: detailsPath, times: 1 })
  await page.getByRole('textbox', { name: '名称' }).fill('林总')
  await button('保存').click()
  await expect.element(button('林总 总监')).toBeVisible()
  expect(sentTo('/appapi/appUser/update')).toEqual([{ avatar: people.users[2]!.avatar, nickName: '林总' }])
  await respond()
  await expect.element(button('林总 总监')).toBeVisible()
})

test.each([
  ['agrees', '/login', undefined, '操作成功'],
  ['fails', '/login', { status: 404 }, null],
  ['reports that the login has expired', '/login', { body: envelope(null, 401, '登录已失效') }, null],
  ['refuses with a reason', '/', { body: envelope(null, 500, '请稍后再试') }, '请稍后再试'],
])('signing out when the back end %s leads to %s', async (_description, route, response, toast) => {
  await openMine()
  if (response) answerInstead({ path: '/appapi/logout', ...response })
  await button('退出登录').click()
  await button('确定').click()
  if (toast) await expect.poll(shownToasts).toContain(toast)
  await expect.poll(() => navigator.openRouteNames).toEqual([route])
  expect(StorageManager.isLoggedIn).toBe(route === '/')
  expect(navigator.routes, 'no dialog covers the page').toHaveLength(1)
  if (route === '/login') expect(store.names(), 'data of the account that is still stored').toEqual([])
})

test('messages written while the user signs out are sent only if the back end refuses to sign out', async () => {
  const { chat: chatService } = await openMine()
  const userId = StorageManager.userLoginEntity!.imUserId!
  await chat.login(userId, chatService.signatureFor(userId))
  const refuse = answerLater({ path: '/appapi/logout', body: envelope(null, 500, '请稍后再试') })
  await button('退出登录').click()
  await button('确定').click()
  await expect.poll(() => sentTo('/appapi/logout')).toHaveLength(1)

  const { data: message } = await chat.createText('还没想好')
  void chat.sendMessage(sendOptions(message!.id, { receiver: 'c5001' }))
  await wait(100)
  expect(chatService.search(userId, '还没想好')).toEqual([])
  await refuse()
  await expect.poll(() => chatService.search(userId, '还没想好')).toHaveLength(1)
})

test('signing out with unsent messages asks for confirmation', async () => {
  vi.spyOn(chat, 'unsentCount').mockResolvedValue(2)
  await openMine()
  await button('退出登录').click()
  await expect.element(page.getByText('还有2条聊天消息尚未确认发出或撤回')).toBeVisible()
  await button('取消').click()
  expect(StorageManager.isLoggedIn).toBe(true)
})
