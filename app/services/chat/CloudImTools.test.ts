import { afterEach, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { seats } from '../../../stand-in/chat'
import { sendOptions, startLoggedIn } from '../../../stand-in/chat/testClients'
import type { World } from '../../../stand-in/World'
import { answerInstead, envelope, sentTo, setPermissions, shownToasts, startBackEnd } from '../../../test/app'
import { completeSignOut, returnToLogin } from '../../core/account/returnToLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { ImEnter } from '../../core/events'
import { navigator, pushNamed, pushOffAllNamed } from '../../core/pages/navigator'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { appLeft } from '../../platform/app'
import { ChatCode, chat, ElemType, failure, type OfflinePushInfo, StatusType, setChatTransport } from '../../platform/chat'
import { phoneStore } from '../../platform/chat/phone/PhoneStore'
import { chatPush } from '../../platform/chatPush'
import { putInMailbox } from '../../platform/serviceWorker/mailbox'
import { UserLoginEntity } from '../../records/user'
import { CloudImTools } from './CloudImTools'

const [ownID, customer] = ['u1001', 'c5001']
const tellKickedOffline = vi.fn(async () => {})
const readLoggedInID = async () => (await chat.getLoginUser()).data
const readTotalUnread = async () => (await chat.getTotalUnreadCount()).data!
const Blank = () => null
let world: World

/** Whether the service sends a push for a new message; null while the app is connected. */
function isPushed() {
  const onPush = vi.fn()
  const stopListening = world.chat.onOfflinePush(onPush)
  const push = { desc: '在吗？' } as OfflinePushInfo
  world.chat.post({ from: customer, userID: ownID }, { elemType: ElemType.text, textElem: { text: '在吗？' } }, { push })
  stopListening()
  const [status] = world.chat.as(customer).getUserStatus([ownID])
  return status!.statusType === StatusType.online ? null : onPush.mock.calls.length > 0
}

beforeAll(() => {
  navigator.table = { '/': async () => Blank, '/login': async () => Blank, '/course': async () => Blank }
  CloudImTools.start(tellKickedOffline)
})
beforeEach(async () => {
  const setPushes = vi.spyOn(chatPush, 'setOfflineConfig')
  world = await startBackEnd({ user: '陈雨晴' })
  setChatTransport((handlers) => world.chat.connect(handlers))
  pushOffAllNamed('/')
  await CommonRequest.getImNewToken()
  await expect.poll(() => CloudImTools.isMainImLogin).toBe(true)
  await expect.poll(() => setPushes.mock.lastCall?.[1]).toBeTruthy()
})
afterEach(() => {
  tellKickedOffline.mockClear()
  vi.restoreAllMocks()
})

test('a logged-in user is connected to the chat, and sees the unread count without system notices', async () => {
  expect(await readLoggedInID()).toBe(ownID)
  await expect.poll(() => StorageManager.imUnReadCount).toBeGreaterThan(0)
  const previousCount = StorageManager.imUnReadCount
  expect(previousCount).toBe((await readTotalUnread()) - (await chat.getConversation('c2c_administrator')).data!.unreadCount)

  world.chat.postText({ from: 'administrator', userID: ownID }, '系统维护通知')
  world.chat.postText({ from: customer, userID: ownID }, '在吗？')
  await expect.poll(() => StorageManager.imUnReadCount).toBe(previousCount + 1)

  setPermissions(['private_chat'])
  const { list } = (await chat.getConversationList('0', 500)).data!
  for (const { userID } of list) if (userID) await chat.markC2CRead(userID)
  await expect.poll(() => StorageManager.imUnReadCount).toBe(0) // the user has no tab for groups
  expect(await readTotalUnread()).toBeGreaterThan(0)

  StorageManager.clearUserDetails()
  await expect.poll(readLoggedInID).toBe('')
  expect(StorageManager.imUnReadCount).toBe(0)
  await expect.poll(isPushed).toBe(false)
})

test('with only one of the two chat tabs, unread messages are counted without reloading the whole list', async () => {
  setPermissions(['private_chat'])
  const countPrivateUnread = async () => {
    const { list } = (await chat.getConversationList('0', 500)).data!
    return list.reduce((sum, { userID, unreadCount }) => sum + (userID && userID !== 'administrator' ? unreadCount : 0), 0)
  }
  await expect.poll(() => StorageManager.imUnReadCount).toBe(await countPrivateUnread())
  const previousCount = StorageManager.imUnReadCount

  const readList = vi.spyOn(chat, 'getConversationList')
  world.chat.postText({ from: customer, groupID: 'g2003' }, '大家好')
  world.chat.postText({ from: customer, userID: ownID }, '在吗？')
  await expect.poll(() => StorageManager.imUnReadCount).toBe(previousCount + 1)
  expect(readList).not.toHaveBeenCalled()
  await chat.deleteConversation(`c2c_${customer}`)
  await expect.poll(() => StorageManager.imUnReadCount).toBe(await countPrivateUnread())
})

test('a refused signature is renewed once, and a second refusal logs the user out', async () => {
  const previousRequestCount = sentTo('/appapi/appUser/getImToken').length
  await chat.logout()
  await StorageManager.updateUser({ imUserSig: 'old' })
  await CloudImTools.initIm()
  expect(await readLoggedInID()).toBe(ownID)

  await chat.logout()
  await StorageManager.updateUser({ imUserSig: 'old' })
  answerInstead({ path: '/appapi/appUser/getImToken', body: envelope({ imAccountNo: ownID, imAccountSig: 'also old' }) })
  await CloudImTools.initIm()
  expect(sentTo('/appapi/appUser/getImToken')).toHaveLength(previousRequestCount + 2)
  expect(StorageManager.isLoggedIn).toBe(false)
  expect(navigator.openRouteNames).toEqual(['/login'])
  expect(shownToasts()).toContain('聊天签名无效')
})

test('if the chat login fails because of the connection, the user stays logged in and the login is retried', async () => {
  await chat.logout()
  vi.spyOn(chat, 'login').mockResolvedValueOnce(failure(ChatCode.disconnected, '网络连接已断开'))
  await CloudImTools.initIm()
  expect([await readLoggedInID(), StorageManager.isLoggedIn]).toEqual(['', true])
  await expect.poll(readLoggedInID).toBe(ownID)
})

test('if the chat service repeatedly refuses the login, the reason is shown only once', async () => {
  await chat.logout()
  vi.spyOn(chat, 'login').mockResolvedValue(failure(ChatCode.noSuchUser, '用户不存在'))
  await CloudImTools.initIm()
  await CloudImTools.initIm()
  expect(shownToasts().filter((text) => text === '用户不存在')).toHaveLength(1)
})

test('chat data on the phone survives a lost login, but not signing out', async () => {
  const conversationID = `c2c_${customer}`
  const readDraft = async () => (await chat.getConversation(conversationID)).data?.draftText
  const user = StorageManager.userLoginEntity
  vi.spyOn(world.chat, 'connect').mockImplementation(({ closed }) => {
    setTimeout(closed)
    return { send() {}, close() {} }
  })
  chat.wake(true)
  await chat.setConversationDraft(conversationID, '写到一半')
  returnToLogin()
  await expect.poll(readLoggedInID).toBe('')

  await StorageManager.setUserDetails(user)
  await expect.poll(readDraft).toBe('写到一半')
  completeSignOut()
  await expect.poll(() => phoneStore.read(ownID, '', '\uffff')).toEqual([])
})

test.each([
  ['陈雨晴', 1],
  ['周志强', 0],
])('after 陈雨晴 loses her login and %s logs in, a tap on her notification opens a chat %i times', async (nickname, times) => {
  returnToLogin()
  await expect.poll(readLoggedInID).toBe('')
  const payload = JSON.stringify({ conversationID: `c2c_${customer}`, showName: '王伟' })
  await putInMailbox('chatPush', Response.json({ actionId: '', payload }))
  const onEnter = vi.fn()
  onTestFinished(ImEnter.on(onEnter))
  const user = world.people.users.find((candidate) => candidate.nickname === nickname)!
  const token = `next-${user.userId}`
  world.sessions.set(token, user)
  const permissionRequest = vi.spyOn(chatPush, 'requestPermission').mockResolvedValue()
  await StorageManager.setUserDetails(UserLoginEntity.create({ ...user, token }))
  await CommonRequest.getImNewToken()
  await expect.poll(() => permissionRequest).toHaveBeenCalled() // the last step of a login, after handling tapped notifications
  expect(onEnter).toHaveBeenCalledTimes(times)
})

test('a message that is sent right before the app is closed is stored on the phone', async () => {
  await chat.getHistoryMessageList({ userID: customer, count: 20, direction: 'older', source: 'local' })
  const { data: createdMessage } = await chat.createText('马上到')
  await chat.sendMessage(sendOptions(createdMessage!.id, { receiver: customer }))
  appLeft.fire()
  const thread = `messages/c2c_${customer}`
  expect(JSON.stringify(await phoneStore.read(ownID, thread, thread))).toContain('马上到')
})

test('signing out while offline discards unsent messages, and stops pushes after reconnecting', async () => {
  const connect = vi.spyOn(world.chat, 'connect').mockImplementation(({ closed }) => {
    setTimeout(closed)
    return { send() {}, close() {} }
  })
  window.dispatchEvent(new Event('offline'))
  const { data: createdMessage } = await chat.createText('还没想好')
  await chat.sendMessage(sendOptions(createdMessage!.id, { receiver: customer }))
  completeSignOut()
  await expect.poll(readLoggedInID).toBe('')
  expect(isPushed()).toBe(true)
  connect.mockRestore()
  window.dispatchEvent(new Event('online'))
  await expect.poll(isPushed).toBe(false)
  expect(world.chat.search(customer, '还没想好')).toEqual([])
})

test('a login on another device logs the user out', async () => {
  await startLoggedIn(world.chat, ownID)
  await expect.poll(() => tellKickedOffline.mock.calls.length).toBe(1)
  expect(StorageManager.isLoggedIn).toBe(false)
  expect(navigator.openRouteNames).toEqual(['/login'])
})

test('a shared customer-service account temporarily replaces the user’s own account', async () => {
  const previousCount = StorageManager.imUnReadCount
  const [firstSeat, secondSeat] = seats.map(({ userID }) => userID)
  world.chat.postText({ from: customer, userID: secondSeat }, '合同能今天写好吗？')

  void CloudImTools.imLogin(firstSeat, world.chat.signatureFor(firstSeat!), { imIndex: 1, loginImMainAccount: false })
  await CloudImTools.imLogin(secondSeat, world.chat.signatureFor(secondSeat!), { imIndex: 2, loginImMainAccount: false })
  expect([await readLoggedInID(), CloudImTools.isMainImLogin]).toEqual([secondSeat, false])
  expect(StorageManager.serviceUnReadCountChildIm).toEqual([0, 1, 0, 0, 0, 0])
  expect(StorageManager.imUnReadCount).toBe(previousCount)

  await CloudImTools.imLogin(firstSeat, 'old', { imIndex: 1, loginImMainAccount: false })
  expect(StorageManager.isLoggedIn).toBe(true)
  await CloudImTools.initIm()
  expect([await readLoggedInID(), CloudImTools.isMainImLogin]).toEqual([ownID, true])
})

test.each([
  [
    { conversationID: 'c2c_c5001', userId: ownID, type: '1', showName: '王伟' },
    { userID: 'c5001', groupID: null, type: 1 },
  ],
  [
    { conversationID: 'group_g2001', userId: 'g2001', type: '2', showName: '咨询群' },
    { userID: null, groupID: 'g2001', type: 2 },
  ],
  [
    { conversationID: 'c2c_c5001', showName: { of: 'another app' } },
    { userID: 'c5001', showName: '' },
  ],
])('a tapped chat notification opens its conversation: %o', async (ext, expected) => {
  const init = vi.spyOn(chatPush, 'init')
  await CloudImTools.initIm()
  await expect.poll(() => init.mock.calls.length).toBe(1)
  const onEnter = vi.fn()
  const stopListening = ImEnter.on(onEnter)
  void pushNamed('/course')

  init.mock.calls[0]![1]({ ext: JSON.stringify(ext) })
  await expect.poll(() => onEnter.mock.calls.length).toBe(1)
  stopListening()
  const { conversationID, showName } = ext
  expect(onEnter.mock.calls[0]![0]).toMatchObject({ conversationID, showName, ...expected })
  expect(navigator.openRouteNames).not.toContain('/course')
})
