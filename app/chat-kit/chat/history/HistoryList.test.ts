import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { lifecycleChanged } from '../../../platform/app'
import { chat, ElemType, groupConversationID, MentionType, messageWith, singleConversationID } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { type Picked, pickers } from '../../../platform/pickers'
import { showDocument } from '../../../platform/reader/DocumentScreen'
import { closeScreens } from '../../../platform/screens/closeScreens'
import { wait } from '../../../platform/wait'
import { typingStatus } from '../../models/customData'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

const customer = 'c5003'
const conversationID = singleConversationID(customer)
const getHistoryWith = (userID: string) => chatGlobalModel.historyOf({ conversationID: singleConversationID(userID), userID, groupID: '' })
const getHistory = () => getHistoryWith(customer)
const log = () => page.getByRole('log').element() as HTMLElement
/** The lowest message that begins in the upper half of the screen. */
const findMiddleMessage = () =>
  [...log().querySelectorAll('p, div')].findLast((element) => /^第\d+条消息$/.test(element.textContent) && topOf(element) < 400)!
const topOf = (element: Element) => element.getBoundingClientRect().top
/** Waits until the requested page of the history has loaded and is drawn. */
const waitUntilSettled = async () => {
  await new Promise(requestAnimationFrame)
  await expect.poll(() => getHistory().loading).toBeNull()
  await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
}

const openLongChat = (count: number, userID = customer) =>
  openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID }, count)
    return { userID }
  })

test('opens at the newest message, and loads older ones without moving the visible ones', async () => {
  await openLongChat(300)
  await expect.element(page.getByText('第300条消息', { exact: true })).toBeVisible()
  await expect.element(page.getByText('第270条消息', { exact: true })).not.toBeInTheDocument()

  // The user can scroll even while the list is being drawn for the first time.
  log().scrollBy({ top: -200 })
  await waitUntilSettled()
  await wait(200)
  expect(log().scrollHeight - log().clientHeight - log().scrollTop).toBeCloseTo(200, 0)

  const shifts: number[] = []
  for (let round = 0; round < 8; round++) {
    const middleMessage = findMiddleMessage()
    const initialTop = topOf(middleMessage)
    log().scrollBy({ top: -300 })
    await waitUntilSettled() // an older page may have loaded, so that the message has a new element
    shifts.push(Math.abs(topOf(page.getByText(middleMessage.textContent, { exact: true }).element()) - initialTop - 300))
  }
  expect(Math.max(...shifts)).toBeLessThan(1)
  expect(log().scrollHeight).toBeGreaterThan(5000)
})

test('older messages appear even if they load before the browser has measured the list', async () => {
  const userID = 'c5020' // a customer without earlier messages
  await openLongChat(12, userID)
  await expect.element(page.getByText('第12条消息', { exact: true })).toBeVisible()
  getHistoryWith(userID).ids = getHistoryWith(userID).ids.slice(-1)
  document.body.hidden = true // as if the browser had not measured the list yet
  void pushNamed('/plainChat', { args: { userID }, preventDuplicates: false })
  await expect.poll(() => document.querySelectorAll('[role=log]')).toHaveLength(2)
  await expect.poll(() => getHistoryWith(userID).ids).toHaveLength(12)
  await waitUntilSettled()
  document.body.hidden = false
  await expect.element(page.getByRole('log').last().getByText('第11条消息', { exact: true })).toBeVisible()
})

test('the newest message stays visible when a panel closes while the text field grows', async () => {
  await openLongChat(100)
  await expect.element(page.getByText('第100条消息', { exact: true })).toBeVisible()
  const { style } = log().parentElement!
  style.marginBottom = '250px'
  await waitUntilSettled()
  style.marginBottom = '0'
  const heightBetween = log().clientHeight
  style.marginBottom = '60px'
  await waitUntilSettled()
  expect(log().clientHeight).toBe(heightBetween - 60)
  expect(log().scrollHeight - log().clientHeight - log().scrollTop).toBeLessThan(1)
})

test('a new message appears and is announced at once, but does not scroll a user who reads older ones', async () => {
  const { world, self } = await openLongChat(100)
  await expect.element(page.getByText('第100条消息', { exact: true })).toBeVisible()
  const { msgID } = world.chat.postText({ from: customer, userID: self }, '在吗？')
  await expect.element(page.getByRole('log').getByText('在吗？')).toBeInViewport()
  const announcement = page.getByRole('status')
  await expect.element(announcement).toHaveTextContent(/.：在吗？$/)
  world.chat.as(customer).revokeMessage(msgID)
  await expect.element(announcement).toHaveTextContent('')

  await waitUntilSettled()
  log().scrollBy({ top: -700 })
  await expect.poll(() => page.getByText('第85条消息', { exact: true }).query()).not.toBeNull()
  await waitUntilSettled()
  const middleMessage = findMiddleMessage()
  const initialTop = topOf(middleMessage)
  const { length } = getHistory().ids
  const unstoredMessage = { msgID: '1', sender: customer, userID: customer }
  const typingNotice = { elemType: ElemType.custom, customElem: { data: typingStatus(true) } }
  for (const content of [typingNotice, { elemType: ElemType.text, textElem: { text: '已付款' } }])
    chat.events.messages.fire('new', messageWith({ ...unstoredMessage, ...content }))
  for (let index = 0; index < 5; index++) world.chat.postText({ from: customer, userID: self }, `还有${index}`)
  await expect.element(button('5条新消息')).toBeVisible()
  await expect.poll(() => getHistory().ids).toHaveLength(length + 5)
  await waitUntilSettled()
  expect(topOf(middleMessage)).toBeCloseTo(initialTop, 0)
})

test('sending several pictures does not scroll back a user who has scrolled up meanwhile', async () => {
  const { promise: secondFileRead, resolve: finishReading } = Promise.withResolvers<void>()
  const pickedFiles = ['一.png', '二.png'].map((path) => ({ kind: 'image', path }) as Picked)
  vi.spyOn(pickers, 'gallery').mockResolvedValue(pickedFiles)
  vi.spyOn(files, 'size').mockImplementation(async (path) => (path === '二.png' ? secondFileRead.then(() => 1) : 1))
  vi.spyOn(chat, 'createImage').mockImplementation(chat.createText)
  onTestFinished(() => void vi.restoreAllMocks())
  await openLongChat(100)
  await button('更多').click()
  await button('照片').click()
  await expect.element(page.getByText('一.png')).toBeInViewport()
  await waitUntilSettled()
  log().scrollBy({ top: -700 })
  await waitUntilSettled()
  const middleMessage = findMiddleMessage()
  const initialTop = topOf(middleMessage)
  finishReading()
  await expect.poll(() => chatGlobalModel.messages.get(getHistory().ids.at(-1)!)?.textElem?.text).toBe('二.png')
  await waitUntilSettled()
  expect(topOf(middleMessage)).toBeCloseTo(initialTop, 0)
})

test('after a long disconnection, the newest messages load without a gap, but do not move older ones on the screen', async () => {
  const { world, self } = await openLongChat(100)
  const simulateDisconnection = () => {
    world.chat.fill({ from: self, userID: customer }, 160)
    world.chat.postText({ from: customer, userID: self }, '终于连上了')
    chat.events.messages.fire('missed')
  }
  await expect.element(page.getByText('第100条消息', { exact: true })).toBeVisible()
  simulateDisconnection()
  await expect.element(page.getByText('第160条消息', { exact: true })).toBeInViewport()
  await waitUntilSettled()
  log().scrollBy({ top: -900 })
  await expect.element(page.getByText('第141条消息', { exact: true })).toBeInTheDocument()

  await waitUntilSettled()
  const middleMessage = findMiddleMessage()
  const initialTop = topOf(middleMessage)
  simulateDisconnection()
  await expect.poll(() => getHistory().hasNewer).toBe(true)
  await waitUntilSettled()
  expect(topOf(middleMessage)).toBeCloseTo(initialTop, 0)
  await button('1条新消息').click()
  await expect.element(page.getByText('第160条消息', { exact: true })).toBeInViewport()
})

test('messages that arrive while the chat is covered or scrolled up stay unread until they are visible', async () => {
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.fill({ from: ownID, userID: customer }, 100)
    return { conversation: { ...chat.as(ownID).getConversation(conversationID), unreadCount: 50 } }
  })
  const getUnreadCount = () => world.chat.as(self).getConversation(conversationID).unreadCount
  const postText = () => world.chat.postText({ from: customer, userID: self }, '在吗？')
  const waitUntilMarked = () => wait(1100)
  await expect.poll(getUnreadCount).toBe(0)
  const initialCount = getHistory().ids.length
  const covers: [cover: () => unknown, leave: () => void][] = [
    [() => pushNamed('/plainConversations'), pop],
    [() => navigator.show(null), pop],
    [() => showDocument('合同.txt'), closeScreens],
  ]
  for (const [cover, uncover] of covers) {
    void cover()
    postText()
    await waitUntilMarked()
    expect(getUnreadCount()).toBe(1)
    uncover()
    await expect.poll(getUnreadCount).toBe(0)
  }

  postText()
  await expect.poll(() => getHistory().ids.length).toBe(initialCount + 4)
  await waitUntilSettled()
  log().scrollBy({ top: -900 })
  await wait(100)
  postText()
  await waitUntilMarked()
  expect(getUnreadCount()).toBe(1)
  log().scrollBy({ top: 1500 })
  await expect.poll(getUnreadCount).toBe(0)

  await button('50条未读消息').click()
  await expect.element(page.getByText('以下为未读消息')).toBeInViewport()
  postText()
  lifecycleChanged.fire('resumed')
  while (getHistory().hasNewer) await getHistory().loadNewer() // loads the newest messages, but does not scroll to them
  postText()
  await waitUntilMarked()
  expect(getUnreadCount()).toBe(2)
  await button('2条新消息').click()
  await expect.poll(getUnreadCount).toBe(0)
})

test.each([5, 100])('a chat of %i messages that opens at a search result marks the newest as read once it is visible', async (count) => {
  const userID = 'c5020'
  let args = {}
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.fill({ from: ownID, userID }, count)
    chat.postText({ from: userID, userID: ownID }, '在吗？')
    const { messageList } = chat.as(ownID).getHistoryMessageList({ userID, count: count + 1, direction: 'older', source: 'cloud' })
    args = { userID, focusMessage: messageList.at(-1) }
    return args
  })
  const getUnreadCount = () => world.chat.as(self).getConversation(singleConversationID(userID)).unreadCount
  const readToNewest = async () => {
    await expect.element(page.getByText('第1条消息', { exact: true })).toBeInViewport()
    if (count === 100) {
      await wait(1100)
      expect(getUnreadCount()).toBe(1)
      await button('回到最新位置').click()
    }
    await expect.poll(getUnreadCount).toBe(0)
  }
  await readToNewest()
  navigator.close(navigator.topPage!)
  world.chat.postText({ from: userID, userID: self }, '还在吗？')
  void pushNamed('/plainChat', { args }) // the newest messages are cached by now
  await readToNewest()
})

test.each([
  { where: 'a new chat', isGroup: false },
  { where: 'a group with many group tips', isGroup: true },
])('jumps to the first unread message of $where', async ({ isGroup }) => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    const [userID, groupID] = ['c5020', 'g9']
    const receiver = isGroup ? { groupID } : { userID: self }
    if (isGroup) chat.createGroup({ groupID, groupName: '咨询群', faceUrl: '', memberIDs: [userID, self] })
    if (isGroup) chat.postText({ from: self, groupID }, '大家好')
    for (let index = 1; index <= 30; index++) {
      chat.postText({ from: userID, ...receiver }, `问题${index}`)
      if (isGroup) chat.changeGroup(groupID, userID, { groupName: `咨询群${index}` })
    }
    return { conversation: chat.as(self).getConversation(isGroup ? groupConversationID(groupID) : singleConversationID(userID)) }
  })
  await button('30条未读消息').click()
  const firstUnread = page.getByText('问题1', { exact: true })
  await expect.element(firstUnread).toBeInViewport()
  const divider = page.getByText('以下为未读消息').query()
  expect(divider?.parentElement?.contains(firstUnread.element())).toBe(isGroup || undefined)
})

test('jumps to a first unread message far back, scrolls on from there, and returns to the newest', async () => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID: customer }, 1000)
    return { conversation: { ...chat.as(self).getConversation(conversationID), unreadCount: 700 } }
  })
  await button('700条未读消息').click()
  await expect.element(page.getByText('以下为未读消息')).toBeInViewport()
  await expect.element(page.getByText('第301条消息', { exact: true })).toBeInViewport()

  log().dispatchEvent(new WheelEvent('wheel')) // otherwise the list scrolls back to the message while rows are being drawn
  await expect
    .poll(() => {
      log().scrollBy({ top: 500 })
      return Number(/\d+/.exec(findMiddleMessage().textContent))
    })
    .toBeGreaterThan(340)
  await button('回到最新位置').click()
  await expect.element(page.getByText('第1000条消息', { exact: true })).toBeInViewport()
})

/** Delays the chat service's responses with the history until the returned function is called. */
function holdHistory() {
  const pendingRelease = Promise.withResolvers<void>()
  const requestHistory = chat.getHistoryMessageList
  const historySpy = vi.spyOn(chat, 'getHistoryMessageList').mockImplementation(async (query) => {
    if (query.source === 'cloud') await pendingRelease.promise
    return requestHistory(query)
  })
  onTestFinished(() => void historySpy.mockRestore())
  return pendingRelease.resolve
}

test('the newest messages stay unread if the user leaves before they have loaded', async () => {
  const release = holdHistory()
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.postText({ from: customer, userID: ownID }, '在吗？')
    return { userID: customer }
  })
  const getUnreadCount = () => world.chat.as(self).getConversation(conversationID).unreadCount
  await expect.element(page.getByRole('textbox', { name: '消息' })).toBeVisible()
  const initialCount = getUnreadCount()
  expect(initialCount).toBeGreaterThan(0)
  navigator.close(navigator.topPage!)
  release()
  await wait(300)
  expect(getUnreadCount()).toBe(initialCount)
})

test('sending a message cancels a jump to the unread messages that is still loading', async () => {
  const release = holdHistory()
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID: customer }, 100)
    return { conversation: { ...chat.as(self).getConversation(conversationID), unreadCount: 50 } }
  })
  await button('50条未读消息').click()
  await userEvent.type(page.getByRole('textbox', { name: '消息' }), '我来处理')
  await button('发送').click()
  await expect.element(page.getByText('我来处理')).toBeInViewport()
  release()
  await wait(300)
  await expect.element(page.getByText('第100条消息', { exact: true })).toBeInViewport()
  await expect.element(page.getByText('我来处理')).toBeInViewport()
  await button('50条未读消息').click()
  await expect.element(page.getByText('以下为未读消息')).toBeInViewport()
})

test('the button to the unread messages disappears after quickly scrolling past them', async () => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID: customer }, 300)
    return { conversation: { ...chat.as(self).getConversation(conversationID), unreadCount: 30 } }
  })
  await expect.element(button('30条未读消息')).toBeVisible()
  while (getHistory().ids.length < 100) {
    log().scrollTop = 0
    await waitUntilSettled()
  }
  await expect.element(button('回到最新位置')).toBeVisible()
  await expect.element(button('30条未读消息')).not.toBeInTheDocument()
})

test('offers jumps only to mentions that are not visible, and scrolls to a message that is sent right after a jump', async () => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID: customer }, 100)
    const conversation = chat.as(self).getConversation(conversationID)
    const newestSeq = Number(conversation.lastMessage!.seq)
    return {
      conversation: {
        ...conversation,
        groupAtInfoList: [newestSeq, newestSeq - 30].map((seq) => ({ seq: `${seq}`, atType: MentionType.me })),
      },
    }
  })
  await userEvent.type(page.getByRole('textbox', { name: '消息' }), '我来处理')
  await button('有1条@我消息').click()
  await expect.element(page.getByText('第70条消息', { exact: true })).toBeInViewport()
  await expect.element(page.getByText('条@我消息')).not.toBeInTheDocument()
  // The mention is still highlighted, so the list would not scroll to a message from another user.
  await button('发送').click()
  await expect.element(page.getByText('我来处理')).toBeInViewport()
})
