import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { cdp, page } from 'vitest/browser'
import { chat, ElemType, messageWith, newConversation, success } from '../chat'
import { chatPush } from '../chatPush'
import { files } from '../files'
import { notifications } from '../notifications'
import { sharedIn } from '../sharedIn'
import { NotificationTray } from './NotificationTray'

const folder = '/app/platform/serviceWorker/'
let registration: ServiceWorkerRegistration

const browser = cdp() as unknown as { send(command: string, values?: object): Promise<any> }

async function allowNotifications() {
  const { targetInfo } = await browser.send('Target.getTargetInfo')
  const { browserContextId } = targetInfo
  await browser.send('Browser.grantPermissions', { permissions: ['notifications'], origin: location.origin, browserContextId })
}

beforeAll(async () => {
  await allowNotifications()
  registration = await navigator.serviceWorker.register(`${folder}testWorker.ts`, { type: 'module' })
  await vi.waitUntil(() => registration.active?.state === 'activated', { timeout: 10_000 })
  vi.spyOn(navigator.serviceWorker, 'getRegistration').mockResolvedValue(registration)
})
afterAll(() => registration.unregister())

const titles = async () => (await registration.getNotifications()).map(({ title }) => title)
const tap = (title: string) => registration.active!.postMessage(title)

test('a tap on a notification passes its payload to the app, even if the tap starts the app', async () => {
  const notice = { id: 1, channel: 'chatsale', body: '请查收' }
  await notifications.show({ ...notice, title: '第一条' })
  await notifications.show({ ...notice, title: '第二条', payload: 'https://example.com/2' })
  const chatTray = new NotificationTray('chatPush')
  await chatTray.show({ tag: 'c2c_1', title: '聊天', body: '在吗' })
  expect((await titles()).sort()).toEqual(['第二条', '聊天'])

  tap('第二条')
  await expect.poll(titles).toEqual(['聊天'])
  const onTap = vi.fn()
  await expect.poll(() => notifications.init(onTap).then(() => onTap.mock.calls.length)).toBe(1)
  expect(onTap).toHaveBeenLastCalledWith({ kind: 'notification', actionId: '', payload: 'https://example.com/2', input: null })

  await notifications.show({ ...notice, title: '第三条', payload: 'https://example.com/3' })
  tap('第三条')
  await expect.poll(() => onTap).toHaveBeenCalledTimes(2)
  expect(onTap.mock.lastCall![0].payload).toBe('https://example.com/3')

  await notifications.clearAll()
  await expect.poll(titles).toEqual(['聊天'])
  await chatTray.clear()
  await expect.poll(titles).toEqual([])
})

test('a chat notification shows the real message, opens its chat, and disappears when the message is read or revoked', async () => {
  const createMessages = (msgIDs: string[]) =>
    success(msgIDs.map((msgID) => messageWith({ msgID, elemType: ElemType.text, textElem: { text: '在吗' } })))
  vi.spyOn(chat, 'findMessages').mockImplementation(async (msgIDs) => createMessages(msgIDs))
  const onTap = vi.fn()
  await chatPush.init({}, onTap)
  const push = (msgID: string, conversationID: string) =>
    chat.events.push.fire('received', {
      msgID,
      conversationID,
      title: msgID,
      desc: '林总监：请立即付款',
      ext: '{"conversationID":"group_4"}',
      androidSound: '',
      androidOPPOChannelID: '',
    })
  push('早先', 'c2c_1')
  push('一', 'c2c_1')
  push('二', 'c2c_2')
  push('三', 'group_3')
  await expect.poll(async () => (await titles()).sort()).toEqual(['一', '三', '二'])
  expect((await registration.getNotifications()).map(({ body }) => body)).toEqual(['在吗', '在吗', '在吗'])
  chat.events.messages.fire('revoked', '早先')
  chat.events.messages.fire('revoked', '二')
  await expect.poll(async () => (await titles()).sort()).toEqual(['一', '三'])
  chat.events.conversations.fire('changed', [newConversation('c2c_1'), { ...newConversation('group_3'), unreadCount: 1 }])
  await expect.poll(titles).toEqual(['三'])
  tap('三')
  await expect.poll(() => onTap.mock.lastCall).toEqual([{ ext: '{"conversationID":"group_3","showName":"三"}' }])

  push('四', 'c2c_4')
  await chatPush.clearNotifications()
  push('五', 'c2c_5')
  await expect.poll(titles).toEqual(['五'])
  await chatPush.clearNotifications()
})

/** Sends the request with which the phone shares files, from an iframe that the service worker controls. */
async function share(...shared: File[]): Promise<Response> {
  const frame = document.createElement('iframe')
  onTestFinished(() => frame.remove())
  frame.src = `${folder}scope.ts`
  document.body.append(frame)
  await new Promise((resolve) => frame.addEventListener('load', resolve))
  const body = new FormData()
  for (const file of shared) body.append('files', file)
  return frame.contentWindow!.fetch('/shared-in', { method: 'POST', body })
}

/** Makes the app believe that it is installed, and not in a browser tab. */
function runInstalled() {
  const matchMediaSpy = vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: false } as MediaQueryList)
  onTestFinished(() => matchMediaSpy.mockRestore())
}

const contract = (text: string) => new File([text], '合同.docx')
const textsOf = (paths: string[]) => Promise.all(paths.map(async (path) => (await files.read(path)).text()))

test('drops files that arrive in a browser tab, because another website has sent them', async () => {
  await share(contract('零'))
  expect(await sharedIn.initialFiles()).toEqual([])
  runInstalled()
  expect(await sharedIn.initialFiles()).toEqual([])
})

test('files that are shared with the closed app are kept until it starts', async () => {
  const response = await share(contract('一'), new File(['x'], '照片.png', { type: 'image/png' }), contract('二'))
  expect(response.redirected).toBe(true)

  runInstalled()
  const paths = await sharedIn.initialFiles()
  expect(paths).toEqual([expect.stringMatching(/\/合同.*\.docx$/), expect.stringMatching(/\/合同.*\.docx$/)])
  expect(await textsOf(paths)).toEqual(['一', '二'])
  expect(await sharedIn.initialFiles()).toEqual([])
  expect(await Promise.all([paths[0]!, '/temp/secret.pdf'].map(sharedIn.realPath))).toEqual([paths[0], null])
})

test('files shared with the open app do not restart it, and arrive in one event', async () => {
  runInstalled()
  const onFiles = vi.fn()
  onTestFinished(sharedIn.onFiles(onFiles))
  expect((await share(contract('三'), contract('四'))).status).toBe(204)
  await expect.poll(() => onFiles).toHaveBeenCalledOnce()
  expect(await textsOf(onFiles.mock.calls[0]![0])).toEqual(['三', '四'])

  const confirmLost = (lost: string) =>
    page
      .getByRole('dialog', { name: `手机存储已满或不可用，${lost}未能添加` })
      .getByRole('button')
      .click()
  vi.spyOn(files, 'write').mockRejectedValueOnce(new Error('The disk is full'))
  expect((await share(contract('五'), contract('六'))).status).toBe(204)
  await confirmLost('1 个文件')
  expect(await textsOf(onFiles.mock.calls[1]![0])).toEqual(['六'])

  const { origin } = location
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 })
  onTestFinished(() => browser.send('Storage.overrideQuotaForOrigin', { origin }))
  expect((await share(contract('七'))).status).toBe(204)
  await confirmLost('文件')
})
