import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, requests, sentTo, shownToasts, stubPages, waitUntilLoaded } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat, openChatPage, singleChat } from '../../../../test/chat'
import { RefreshContractSure } from '../../../core/events'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { lifecycleChanged } from '../../../platform/app'
import { chat, groupConversationID } from '../../../platform/chat'
import { wait } from '../../../platform/wait'
import { showFileBar } from '../../../services/files/showFileBar'
import { customData } from '../shared/customData'

const customer = 'c5003'
const lawyer = 'u1004'
const setGroupInfo = (groupID: string, groupInfo: object, times?: number) =>
  answerInstead({ path: `/appapi/chatGroup/groupInfo/${groupID}`, body: envelope(groupInfo), times })
const openGroup = (prepare = () => {}) =>
  openChatPage('/chat', () => {
    prepare()
    return { selectedConversation: groupChat('g3001') }
  })
const openSingle = (prepare = () => {}) =>
  openChatPage('/chat', () => {
    prepare()
    return { selectedConversation: singleChat(customer) }
  })

const closeChat = () => navigator.close(navigator.topPage!)

const tools = ['工单查询', '聊天记录', '律师对接', '记事本', '总部调解', '发送商品', '发送订单']
const shownTools = () => tools.filter((name) => button(name).query())

afterEach(() => vi.useRealTimers())

const legalService = { businessDivisionType: 1, canSendMsg: true, isNeedMediator: true }
test.each([
  ['a legal service', legalService, ['工单查询', '聊天记录', '律师对接', '记事本', '总部调解'], ''],
  ['another service', { ...legalService, businessDivisionType: 2 }, ['聊天记录', '记事本'], ''],
  ['an unconfirmed contract', { ...legalService, canSendMsg: false }, ['工单查询', '聊天记录', '记事本'], '确认合同后才能发言'],
  ['an expired membership', { businessDivisionType: 1, vipIsExpireStaff: true }, ['工单查询', '聊天记录', '记事本'], '该会员已到期'],
])('a group with %s shows the matching tools and notice', async (_, groupInfo, expectedTools, notice) => {
  await openGroup(() => setGroupInfo('g3001', { ...groupInfo, announcementContent: '周五开庭' }))
  await expect.element(page.getByText('周五开庭')).toBeVisible()
  await expect.poll(shownTools).toEqual(expectedTools)
  if (notice) await expect.element(page.getByText(notice)).toBeVisible()
  expect(button('更多').elements()).toHaveLength(notice === '确认合同后才能发言' ? 0 : 1)
})

test.each([
  [{ status: '0' }, null, true],
  [{ status: '1' }, '该员工账号已停用', true],
  [{ status: '1', hintMsg: '该客户账号已注销', isHideInput: true }, '该客户账号已注销', false],
])('shows the notice and the input of a single chat with the state %o', async (state, notice, canWrite) => {
  await openSingle(() => answerInstead({ path: '/appapi/private/chat/getInfo', body: envelope(state) }))
  await expect.element(canWrite ? button('更多') : page.getByText('已禁言')).toBeVisible()
  if (notice) await expect.element(page.getByText(notice)).toBeVisible()
  expect(shownTools()).toEqual(['聊天记录'])
})

test('the newest message stays visible while the cards above it load', async () => {
  await openGroup()
  const messageLog = page.getByRole('log', { name: '消息记录' })
  await expect.poll(() => messageLog.element().scrollHeight - messageLog.element().clientHeight).toBeGreaterThan(0)
  await waitUntilLoaded()
  await wait(500) // late layout changes would scroll the message away
  const isAtEnd = () => messageLog.element().scrollHeight - messageLog.element().clientHeight - messageLog.element().scrollTop < 1
  await expect.poll(isAtEnd).toBe(true)
})

test('the user can write once the contract is confirmed, and typed text stays visible if the confirmation is withdrawn', async () => {
  await openGroup(() => setGroupInfo('g3001', { canSendMsg: false }, 1))
  const blockNotice = page.getByText('确认合同后才能发言')
  await expect.element(blockNotice).toBeVisible()
  RefreshContractSure.fire('refresh')
  await page.getByRole('textbox', { name: '消息' }).fill('写到一半')
  setGroupInfo('g3001', { canSendMsg: false })
  RefreshContractSure.fire('refresh')
  await expect.element(blockNotice).toBeVisible()
  await expect.element(page.getByText('写到一半')).toBeVisible()
})

test('a failed request for the group’s state is repeated when the chat service connects', async () => {
  const path = '/appapi/chatGroup/groupInfo/g3001'
  const { world, self } = await openGroup(() => answerInstead({ path, status: 400, times: 1 }))
  await expect.poll(() => requests.filter((request) => request.path === path)).toHaveLength(1)
  expect(button('律师对接').query()).toBeNull()
  await chat.login(self, world.chat.signatureFor(self))
  await expect.element(button('律师对接')).toBeVisible()
})

test('a closed contract reminder stays hidden for the rest of the day', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-04T10:00:00') })
  await openGroup(() => setGroupInfo('g3001', { contractConfirmText: '请确认合同', announcementContent: '周五开庭' }))
  await button('今天不再提醒').click()
  await expect.element(page.getByText('请确认合同')).not.toBeInTheDocument()
  await expect.element(page.getByText('周五开庭')).toBeVisible()

  const reopenChat = () => {
    closeChat()
    void pushNamed('/chat', { args: { selectedConversation: groupChat('g3001') } })
  }
  reopenChat()
  await expect.element(page.getByText('周五开庭')).toBeVisible()
  expect(page.getByText('请确认合同').query()).toBeNull()
  vi.setSystemTime(new Date('2026-05-05T08:00:00'))
  reopenChat()
  await expect.element(page.getByText('请确认合同')).toBeVisible()
})

test('the notice about a downloaded file covers neither the tools nor the input', async () => {
  await openGroup()
  vi.useFakeTimers({ toFake: ['setTimeout'] }) // keeps the notice open
  showFileBar({ title: '下载成功', path: '/sdcard/download/合同.pdf' })
  vi.useRealTimers()
  await button('更多').click()
  await button('聊天记录').click()
  await expect.poll(() => navigator.topPage?.name).toBe('/chatRecordSearch')
  await button('关闭').click()
})

test('headquarters can be asked to mediate only once', async () => {
  await openGroup()
  await button('总部调解').click()
  await button('发起调解').click()
  await expect.element(page.getByRole('log').getByText('已申请总部参与调解')).toBeVisible()
  await expect.element(button('总部调解')).not.toBeInTheDocument()
  expect(sentTo('/appapi/serviceLog/addNeedMediator')).toEqual([{ groupId: 'g3001' }])
})

test.each([
  [true, '服务器异常，请稍后重试'],
  [false, '操作成功'],
])('if the response to a mediation request is lost and `isNeedMediator` is %s, the app shows "%s"', async (isNeedMediator, toast) => {
  await openGroup()
  await button('总部调解').click()
  answerInstead({ path: '/appapi/serviceLog/addNeedMediator', status: 502, times: 1 })
  setGroupInfo('g3001', { ...legalService, isNeedMediator })
  await button('发起调解').click()
  await expect.poll(shownToasts).toContain(toast)
  expect(button('总部调解').elements()).toHaveLength(isNeedMediator ? 1 : 0)
})

test('new messages in an open chat are marked read while the app is visible, but not after the chat is closed', async () => {
  const { world, self } = await openGroup()
  const countUnread = () => world.chat.as(self).getConversation(groupConversationID('g3001')).unreadCount
  const findMessage = (text: string) => page.getByRole('log').getByText(text)
  world.chat.postText({ from: customer, groupID: 'g3001' }, '在吗？')
  await expect.element(findMessage('在吗？')).toBeVisible()
  await expect.poll(countUnread).toBe(0)

  const maxReadDelayMs = 1500
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  lifecycleChanged.fire('paused')
  world.chat.postText({ from: customer, groupID: 'g3001' }, '人呢？')
  await expect.element(findMessage('人呢？')).toBeVisible()
  await wait(maxReadDelayMs)
  expect(countUnread()).toBe(1)
  isHidden.mockReturnValue(false)
  lifecycleChanged.fire('resumed')
  await expect.poll(countUnread).toBe(0)

  world.chat.postText({ from: customer, groupID: 'g3001' }, '还在吗？')
  await expect.element(findMessage('还在吗？')).toBeVisible()
  closeChat()
  await expect.poll(countUnread).toBe(0)
  world.chat.postText({ from: customer, groupID: 'g3001' }, '明天再说')
  await wait(1500) // an open chat would have marked it read within a second
  expect(countUnread()).toBe(1)
})

test('tapping a colleague’s avatar starts a private chat, which begins with the group’s card', async () => {
  const { world, self } = await openGroup()
  await button('苏文清').last().click()
  await expect.element(page.getByText('是否向苏文清发起私聊')).toBeVisible()
  await button('确定').click()
  await expect.poll(() => page.getByText('由此群聊发起私聊').elements()).toHaveLength(2)
  expect(navigator.topPage?.args).toMatchObject({ selectedConversation: { conversationID: `c2c_${lawyer}`, userID: lawyer } })
  expect(sentTo('/appapi/private/chat/sendMsg')).toMatchObject([{ toAccountId: lawyer, groupId: 'g3001', type: '0' }])

  // The message carries the user's custom data. A tap on its notification opens the lawyer's chat with the user.
  world.chat.as(lawyer).setOfflineConfig(0, 'phone')
  const pushes: string[] = []
  world.chat.onOfflinePush(({ push }) => pushes.push(push.ext))
  await expect.poll(() => customData.for(`c2c_${lawyer}`)).not.toBeNull()
  await page.getByRole('textbox').last().fill('您好')
  await button('发送').click()
  await expect.poll(() => pushes).toHaveLength(1)
  expect(JSON.parse(pushes[0]!)).toEqual({ conversationID: `c2c_${self}`, userId: lawyer, type: '1', showName: '林建国' })
  expect(world.chat.as(self).getConversation(`c2c_${lawyer}`).lastMessage?.cloudCustomData).toContain('"userType":"1"')
  await expect.poll(() => requests.filter(({ path }) => path === '/appapi/legal/consult/reportChat')).toHaveLength(1)
})

test('the custom data of a group is sent only with messages in that group', async () => {
  const { world, self } = await openGroup(() =>
    setGroupInfo('g3001', { canSendMsg: true, cloudCustomData: { userData: { tagType: '9' } } }),
  )
  const readLastCustomData = (conversationID: string) => world.chat.as(self).getConversation(conversationID).lastMessage?.cloudCustomData
  const sendGreeting = async (conversationID: string) => {
    await expect.poll(() => customData.for(conversationID)).not.toBeNull()
    await page.getByRole('textbox', { name: '消息' }).last().fill('您好')
    await button('发送').last().click()
    await expect.poll(() => world.chat.as(self).getConversation(conversationID).lastMessage?.textElem?.text).toBe('您好')
  }
  await sendGreeting('group_g3001')
  expect(readLastCustomData('group_g3001')).toContain('"tagType":"9"')
  void pushNamed('/consultGroupChat', { args: { selectedConversation: groupChat('g2003') } })
  await sendGreeting('group_g2003')
  expect(readLastCustomData('group_g2003')).toBe('{"userData":{"tagType":"1","userType":"1"}}')
})

test('tapping a customer’s avatar opens their details if the user may save evidence', async () => {
  await openGroup()
  stubPages('/customerDetails')
  await button(/^张涛/).last().click()
  await expect.poll(() => navigator.topPage).toMatchObject({ name: '/customerDetails', args: { userID: customer, groupID: 'g3001' } })
})

test('in a single chat, the user can send the card of a group that both users belong to', async () => {
  await openSingle()
  await button('更多').click()
  await button('共同群聊').click()
  await page.getByPlaceholder('搜索法务群名称').fill('没有这个群')
  await button('搜索').click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await page.getByPlaceholder('搜索法务群名称').fill('张氏')
  await button('搜索').click()
  await button('发送群卡片').first().click()
  await expect.element(page.getByText('群聊卡片')).toBeVisible()
})

test('goods and orders are sent to the customer service of the shop', async () => {
  await openChatPage('/chat', () => ({ selectedConversation: singleChat('u1005'), isMallIm: true }))
  await expect.poll(shownTools).toEqual(['发送商品', '发送订单'])
  const goods = [
    { id: 101, price: 19900, marketingPrice: 24900 },
    { id: 102, price: 5000, marketingPrice: 5000 },
  ]
  answerInstead({ path: '/appapi/mallGoods/search', body: envelope({ data: goods }) })
  await button('发送商品').click()
  await expect.element(page.getByText('￥249.00')).toBeVisible()
  expect(page.getByText('￥50.00').elements()).toHaveLength(1)
  await page.getByRole('dialog').getByRole('button', { name: '发送商品' }).first().click()
  await expect.element(page.getByText('¥199.00')).toBeVisible()
  await button('发送订单').click()
  await expect.element(page.getByText('应付金额：').first()).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '发送订单' }).nth(1).click()
  await expect.element(page.getByText('S2026102237')).toBeVisible()
})
