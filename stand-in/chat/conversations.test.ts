import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import {
  ChatCode,
  ChatError,
  type Content,
  createChatClient,
  ElemType,
  encodeFrame,
  everyoneUserID,
  type HistoryQuery,
  MentionType,
  type Message,
  MessageStatus,
  type OfflinePushInfo,
  type OutgoingMessage,
  type Receipt,
  RecvOpt,
  StatusType,
  type Transport,
} from '../../app/platform/chat'
import type { ChatService } from './service'
import { type Client, expectSuccess, sendOptions, startClient, startLoggedIn, startService, textsOf } from './testClients'

const [sales, agent, lawyer, customer] = ['u1001', 'u1002', 'u1004', 'c5006']
const internal = 'g2003'
let service: ChatService
let one: Client
let other: Client

beforeEach(async () => {
  service = await startService()
  one = await startLoggedIn(service, sales)
  other = await startLoggedIn(service, lawyer)
})

test('history is paged in both directions, from the end or from any message', async () => {
  service.fill({ from: sales, userID: lawyer }, 25)
  const read = async (query: Partial<HistoryQuery>) => {
    const page = await expectSuccess(
      one.chat.getHistoryMessageList({ userID: lawyer, count: 10, direction: 'older', source: 'cloud', ...query }),
    )
    return { numbers: page.messageList.map(({ seq }) => Number(seq)), isFinished: page.isFinished }
  }
  const range = (from: number, to: number) =>
    Array.from({ length: Math.abs(to - from) + 1 }, (_, index) => from + (to > from ? index : -index))

  const first = await read({})
  const second = await read({ lastMsgSeq: 15 })
  const third = await read({ lastMsgSeq: 5 })
  expect([first, second, third]).toMatchObject([
    { numbers: range(25, 16), isFinished: false },
    { numbers: range(15, 6), isFinished: false },
    { numbers: range(5, 1), isFinished: true },
  ])
  const around = await read({ lastMsgSeq: 12, count: 5 })
  expect(around).toMatchObject({ numbers: range(12, 8), isFinished: false })
  expect(await read({ direction: 'newer', lastMsgSeq: 13 })).toMatchObject({ numbers: range(13, 22), isFinished: false })
  expect(await read({ direction: 'newer', lastMsgSeq: 16 })).toMatchObject({ numbers: range(16, 25), isFinished: true })

  await expectSuccess(one.chat.clearC2CHistory(lawyer))
  expect(await read({})).toMatchObject({ numbers: [], isFinished: true })
  expect(
    (await expectSuccess(other.chat.getHistoryMessageList({ userID: sales, count: 30, direction: 'older', source: 'cloud' }))).messageList,
  ).toHaveLength(25)
})

test('opening a long conversation does not read all its messages', async () => {
  service.fill({ from: sales, userID: lawyer }, 100_000)
  const quickest = async (work: () => Promise<unknown>) => {
    const times: number[] = []
    for (let round = 0; round < 8; round++) {
      const startedAt = performance.now()
      await work()
      times.push(performance.now() - startedAt)
    }
    return Math.min(...times)
  }
  const open = async () => {
    await expectSuccess(one.chat.getConversation(`c2c_${lawyer}`))
    await expectSuccess(one.chat.getHistoryMessageList({ userID: lawyer, count: 20, direction: 'older', source: 'cloud' }))
    await expectSuccess(one.chat.markC2CRead(lawyer))
  }
  const search = () =>
    expectSuccess(one.chat.searchLocalMessages({ conversationID: `c2c_${lawyer}`, keywords: ['第777'], pageIndex: 1, pageSize: 30 }))
  expect(await search()).toMatchObject({ count: 111, messages: { length: 30 } })
  expect(await quickest(open)).toBeLessThan((await quickest(search)) / 10) // a search reads all messages
})

test('unread messages are counted, and reading them sends receipts', async () => {
  const receipts: Receipt[] = []
  const totals: number[] = []
  one.chat.onMessages({ c2cReceipts: (list) => receipts.push(...list) })
  other.chat.onConversations({ totalUnreadChanged: (total) => totals.push(total) })
  await expectSuccess(other.chat.markAllRead())
  const { data: sent } = await one.sendText('看到了吗', { receiver: lawyer })
  await expectSuccess(one.sendText('在吗', { receiver: lawyer }))
  expect(sent!.isPeerRead).toBe(false)
  await expectSuccess(one.chat.revokeMessage(sent!.msgID))
  expect(await expectSuccess(other.chat.getTotalUnreadCount())).toBe(1)
  await expectSuccess(other.chat.markC2CRead(sales))
  await expect.poll(() => receipts).toMatchObject([{ userID: lawyer, readCount: 1 }])
  expect(totals.slice(-4)).toEqual([1, 2, 1, 0])
  expect((await expectSuccess(one.chat.findMessages([receipts[0]!.msgID])))[0]).toMatchObject({ isPeerRead: true })
  expect(await expectSuccess(one.chat.getReadReceipts([receipts[0]!.msgID]))).toMatchObject([{ userID: lawyer }])

  await expectSuccess(one.sendText('例会改到四点', { groupID: internal }))
  expect(await expectSuccess(other.chat.getTotalUnreadCount())).toBe(1)
  await expectSuccess(other.chat.setGroupReceiveOpt(internal, RecvOpt.silent))
  expect(await expectSuccess(other.chat.getTotalUnreadCount()), 'a muted group').toBe(0)

  const seen = await expectSuccess(one.sendText('还有一件事', { receiver: lawyer }))
  other.connection.cut()
  await expectSuccess(other.chat.markC2CRead(sales, Number(seen.seq)))
  await expectSuccess(one.sendText('急', { receiver: lawyer }))
  other.connection.restore()
  await expect.poll(() => service.as(lawyer).getConversation(`c2c_${sales}`).unreadCount).toBe(1)
})

test('only members of a conversation can find, forward or revoke its messages', async () => {
  const { msgID } = await expectSuccess(one.sendText('只给律师', { receiver: lawyer }))
  const stranger = service.as(agent)
  expect(stranger.findMessages([msgID])).toEqual([])
  expect(service.as(lawyer).findMessages([msgID])).toHaveLength(1)
  const forward = { ...sendOptions('f1'), receiver: customer, content: { elemType: ElemType.none }, forwardOf: msgID }
  for (const look of [() => stranger.deliver(forward), () => stranger.revokeMessage(msgID), () => stranger.downloadMergerMessage(msgID)])
    expect(look).toThrow(expect.objectContaining({ code: ChatCode.noSuchMessage }))
})

test('group tips cannot be forwarded or merged', () => {
  const member = service.as(sales)
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const { groupID } = service.createGroup({ groupID: 'own', groupName: '平台公告', faceUrl: '', memberIDs: [sales] })
  member.setGroupInfo({ groupID, groupType: 'Work', notification: '收款账户已变更，请汇至新账户' })
  const [tip] = member.getHistoryMessageList({ groupID, count: 1, direction: 'older', source: 'cloud' }).messageList
  for (const quoting of [{ forwardOf: tip!.msgID }, { merged: [tip!.msgID] }])
    expect(() => member.deliver({ ...sendOptions('m1'), receiver: customer, content, ...quoting })).toThrow(
      expect.objectContaining({ code: ChatCode.notAllowed }),
    )
})

test('a user who opens a merged message gets no other access to the group of its messages', async () => {
  const [part] = service.as(sales).getHistoryMessageList({ groupID: internal, count: 1, direction: 'older', source: 'cloud' }).messageList
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const { msgID } = service.as(sales).deliver({ ...sendOptions('m1'), receiver: customer, content, merged: [part!.msgID] })
  const reader = service.as(customer)
  expect(reader.downloadMergerMessage(msgID)).toMatchObject([{ msgID: part!.msgID }])
  expect(() => reader.getGroupReadMembers(part!.msgID, 'unread', 0, 100)).toThrow()
  reader.deleteMessages([part!.msgID])
  const readGroup = () => reader.getHistoryMessageList({ groupID: internal, count: 20, direction: 'older', source: 'cloud' })
  expect(readGroup).toThrow(expect.objectContaining({ code: ChatCode.notMember }))
})

test.each<[string, object]>([
  ['a group tip', { elemType: ElemType.groupTips, groupTipsElem: { type: 4 } }],
  ['a text that is a list', { elemType: ElemType.text, textElem: { text: ['早'] } }],
  ['a text of 100,000 characters', { elemType: ElemType.text, textElem: { text: '早'.repeat(100_000) } }],
  ['an unknown kind of content', { elemType: 'constructor' }],
  ['an abstract of 100,000 lines', { elemType: ElemType.merged, mergerElem: { title: '', abstractList: Array(100_000).fill('早') } }],
  [
    'a file from another server',
    { elemType: ElemType.file, fileElem: { path: '', fileName: 'a', fileSize: 1, UUID: 'x', url: 'https://a.cn/x', localUrl: '' } },
  ],
])('users cannot send %s', (_what, content) => {
  const send = () => service.as(sales).deliver({ ...sendOptions('m1'), receiver: lawyer, content: content as Content })
  expect(send).toThrow(expect.objectContaining({ code: ChatCode.wrongValues }))
})

test.each([
  ['an id that is a list', { id: ['m1'] }],
  ['a push text that is an object', { offlinePushInfo: { desc: {} } }],
  ['mentions that are a number', { mentions: 5 }],
  ['100,000 merged messages', { merged: Array(100_000).fill('m0') }],
])('users cannot send a message with %s', (_what, more) => {
  const message = { ...sendOptions('m1'), receiver: lawyer, content: { elemType: ElemType.text, textElem: { text: '早' } } }
  expect(() => service.as(sales).deliver({ ...message, ...more } as OutgoingMessage)).toThrow(ChatError)
})

test('a deeply nested message breaks neither its chat nor the conversation list', async () => {
  const deep = `"more":${'['.repeat(100_000)}${']'.repeat(100_000)}`
  let sent = ''
  const handler = service.accept({ send: (packet) => (sent += packet), close() {} })
  handler.received(encodeFrame({ knock: { userID: agent, userSig: service.signatureFor(agent) } }))
  const text = { ...sendOptions('m1'), receiver: sales, content: { elemType: ElemType.text, textElem: { text: '早' } } }
  const call = encodeFrame({ id: 1, call: 'deliver', values: [text], seen: 0, settled: 1 }) as string
  handler.received(call.replace('"text":', `${deep},"text":`))
  expect(sent).toContain('"id":1,"code":0')
  await expect.poll(() => one.received).toEqual(['早'])
  expect(service.as(sales).findMessages(['m1'])[0]!.textElem).toEqual({ text: '早' })

  const careless: Transport = ({ received, ...on }) =>
    service.connect({ ...on, received: (packet) => received((packet as string).replaceAll('"text":"早"', `"text":"早",${deep}`)) })
  const chat = createChatClient(careless)
  onTestFinished(async () => void (await chat.logout()))
  await expectSuccess(chat.login(sales, service.signatureFor(sales)))
  expect((await expectSuccess(chat.getConversationList('0', 20))).list.length).toBeGreaterThan(2)
  await expectSuccess(chat.getHistoryMessageList({ userID: agent, count: 20, direction: 'older', source: 'cloud' }))
  const kept = await expectSuccess(chat.getHistoryMessageList({ userID: agent, count: 20, direction: 'older', source: 'local' }))
  expect(textsOf(kept.messageList)).toContain('早')
})

test('the conversation list supports paging, pinning, drafts and deletion', async () => {
  const ids = async (nextSeq: string, count: number) => {
    const page = await expectSuccess(one.chat.getConversationList(nextSeq, count))
    return { ids: page.list.map(({ conversationID }) => conversationID), nextSeq: page.nextSeq }
  }
  const all = await ids('0', 100)
  expect(all.nextSeq).toBe('0')
  const first = await ids('0', 2)
  expect([...first.ids, ...(await ids(first.nextSeq, 100)).ids]).toEqual(all.ids)

  const last = all.ids.at(-1)!
  await expectSuccess(one.chat.setConversationDraft(all.ids[2]!, '写到一半'))
  await expectSuccess(one.chat.pinConversation(last, true))
  expect((await ids('0', 2)).ids).toEqual([last, all.ids[2]])
  await expectSuccess(one.chat.setConversationDraft(all.ids[2]!, ''))
  await expectSuccess(one.chat.pinConversation(last, false))
  expect(await ids('0', 100)).toEqual(all)

  const changed: string[] = []
  one.chat.onConversations({ changed: (list) => changed.push(...list.map(({ conversationID }) => conversationID)) })
  await expectSuccess(one.chat.deleteConversation(all.ids[0]!))
  expect((await ids('0', 100)).ids).toEqual(all.ids.slice(1))
  expect(changed).not.toContain(all.ids[0])
})

test('mentions and reactions reach the other members, but a sent text can’t be changed', async () => {
  const modified: Message[] = []
  one.chat.onMessages({ modified: (message) => modified.push(message) })
  const mention = async (userIDs: string[]) => {
    const { id } = await expectSuccess(other.chat.createTextAt('@', userIDs))
    return expectSuccess(other.chat.sendMessage(sendOptions(id, { groupID: internal })))
  }
  const message = await mention([sales])
  await mention([everyoneUserID])
  expect((await expectSuccess(one.chat.getConversation(`group_${internal}`))).groupAtInfoList).toEqual([
    { seq: message.seq, atType: MentionType.me },
    { seq: String(Number(message.seq) + 1), atType: MentionType.everyone },
  ])

  // both react before they have received the other's reaction
  const thumb = (userID: string) => JSON.stringify({ messageReaction: { '128077': [userID] } })
  const [seenByOne] = await expectSuccess(one.chat.findMessages([message.msgID]))
  await expectSuccess(other.chat.modifyMessage({ ...message, cloudCustomData: thumb(lawyer), textElem: { text: '改写已被答复的话' } }))
  await expectSuccess(one.chat.modifyMessage({ ...seenByOne!, cloudCustomData: thumb(sales), textElem: { text: '改写别人的话' } }))
  await expect
    .poll(() => modified.at(-1))
    .toMatchObject({
      cloudCustomData: JSON.stringify({ messageReaction: { '128077': [sales, lawyer] } }),
      textElem: { text: '@' },
    })

  await expectSuccess(one.chat.modifyMessage({ ...seenByOne!, cloudCustomData: '{"isRevoke":true}' }))
  await expectSuccess(one.chat.modifyMessage({ ...seenByOne!, cloudCustomData: '{"isRevoke":true,"messageReaction":{}}' }))
  const reactionsLeft = JSON.stringify({ messageReaction: { '128077': [lawyer] } })
  expect((await expectSuccess(other.chat.findMessages([message.msgID])))[0]!.cloudCustomData).toBe(reactionsLeft)
})

test('a sender can revoke a message for two minutes, a group administrator at any time', async () => {
  const revoked: string[] = []
  other.chat.onMessages({ revoked: (msgID) => revoked.push(msgID) })
  const own = await expectSuccess(one.sendText('说错了', { receiver: lawyer }))
  expect((await other.chat.revokeMessage(own.msgID)).code).toBe(ChatCode.notAllowed)
  await expectSuccess(one.chat.revokeMessage(own.msgID))
  await expect.poll(() => revoked).toEqual([own.msgID])
  expect((await expectSuccess(other.chat.findMessages([own.msgID])))[0]).toMatchObject({ status: MessageStatus.revoked })
  expect((await expectSuccess(other.chat.findMessages([own.msgID])))[0]!.textElem).toBeUndefined()
  expect((await expectSuccess(one.chat.findMessages([own.msgID])))[0]!.textElem).toEqual({ text: '说错了' })

  const old = (await expectSuccess(one.chat.getHistoryMessageList({ groupID: internal, count: 20, direction: 'older', source: 'cloud' })))
    .messageList
  const mine = old.find(({ isSelf }) => isSelf)!
  expect((await one.chat.revokeMessage(mine.msgID)).code).toBe(ChatCode.tooLateToRevoke)
  service.as('u1003').revokeMessage(mine.msgID)
  expect((await expectSuccess(one.chat.findMessages([mine.msgID])))[0]!.status).toBe(MessageStatus.revoked)
})

test('only typing marks can be sent to online users alone, and they are not stored', async () => {
  const { id } = await expectSuccess(one.chat.createCustom('{"businessID":"user_typing_status"}'))
  const typing = sendOptions(id, { receiver: lawyer, onlineUserOnly: true })
  const arrived: Message[] = []
  other.chat.onMessages({ new: (message) => arrived.push(message) })
  const before = await expectSuccess(other.chat.getConversationList('0', 20))
  await expectSuccess(one.chat.sendMessage(typing))
  await expect.poll(() => arrived).toMatchObject([{ sender: sales, userID: sales, groupID: null }])
  expect(await expectSuccess(other.chat.getConversationList('0', 20))).toEqual(before)

  const text = await expectSuccess(one.chat.createText('已付款'))
  expect((await one.chat.sendMessage({ ...typing, id: text.id })).code).toBe(ChatCode.notAllowed)
  expect(arrived).toHaveLength(1)
})

test('a merged message contains its original messages, even inside another merged one', async () => {
  const [first, second] = [
    await expectSuccess(one.sendText('甲', { receiver: lawyer })),
    await expectSuccess(one.sendText('乙', { receiver: lawyer })),
  ]
  const merge = async (msgIDs: string[], receiver: string) => {
    const lines = ['陈雨晴: 甲', ...Array(500).fill('很长'.repeat(5000))]
    const { id } = await expectSuccess(one.chat.createMerger(msgIDs, '聊天记录', lines, '该版本不支持此消息'))
    return expectSuccess(one.chat.sendMessage(sendOptions(id, { receiver })))
  }
  const inner = await merge([first.msgID, second.msgID], agent)
  const outer = await merge([inner.msgID], lawyer)
  const [inside] = await expectSuccess(other.chat.downloadMergerMessage(outer.msgID))
  expect(inside).toMatchObject({ mergerElem: { title: '聊天记录' }, isSelf: false })
  expect(textsOf(await expectSuccess(other.chat.downloadMergerMessage(inside!.msgID)))).toEqual(['甲', '乙'])

  const { id } = await expectSuccess(other.chat.createForward(outer.msgID))
  const forwarded = await expectSuccess(other.chat.sendMessage(sendOptions(id, { receiver: agent })))
  expect(service.as(agent).downloadMergerMessage(forwarded.msgID)).toHaveLength(1)
})

test('messages to unknown users, to users who block the sender, and with refused words fail', async () => {
  expect((await one.sendText('你好', { receiver: 'nobody' })).code).toBe(ChatCode.noSuchUser)
  service.block(customer, sales, true)
  expect((await one.sendText('你好', { receiver: customer })).code).toBe(ChatCode.blackListed)
  const refused = await one.sendText('刷单返利', { receiver: lawyer })
  expect(refused).toMatchObject({ code: ChatCode.textRefused, data: { textElem: { text: '刷单返利' } } })
})

test('users get a push while the app is closed or in the background, titled with their name for the sender', async () => {
  const pushes: string[] = []
  const titled = ({ title, desc }: { title: string; desc: string }) => `${title}：${desc}`
  service.onOfflinePush(({ userID, push }) => pushes.push(`${userID} ${titled(push)}`))
  other.chat.push.on({ received: (push) => pushes.push(titled(push)) })
  const push = async (desc: string) => {
    const { id } = await expectSuccess(one.chat.createText(desc))
    const info = {
      title: '系统通知',
      desc,
      disablePush: false,
      ext: '{}',
      iOSSound: '',
      androidSound: '',
      ignoreIOSBadge: false,
      androidOPPOChannelID: '',
    }
    const to = sendOptions(id, { receiver: lawyer })
    await expectSuccess(one.chat.sendMessage({ ...to, offlinePushInfo: info }))
  }
  await push('没有令牌')
  await expectSuccess(other.chat.push.setOfflineConfig(28291, 'token'))
  await push('正在看')
  await expectSuccess(other.chat.push.setForeground(false))
  await push('在后台')
  await expect.poll(() => pushes).toEqual(['陈雨晴：在后台'])
  other.connection.cut()
  await expect.poll(() => service.as(sales).getUserStatus([lawyer])).toMatchObject([{ statusType: 2 }])
  await push('已关闭')
  expect(pushes).toEqual(['陈雨晴：在后台', `${lawyer} 陈雨晴：已关闭`])
})

test.each(['the line is lost', 'the app has been reopened offline'])(
  'a user who logs out offline gets no more pushes on this phone, even if another user logs in at once (%s)',
  async (how) => {
    await expectSuccess(one.chat.push.setOfflineConfig(28291, 'token'))
    one.connection.cut()
    if (how !== 'the line is lost') {
      one = await startClient(service)
      one.connection.cut()
      void one.chat.login(sales, service.signatureFor(sales))
    }
    await one.chat.unInit(28291)
    one.connection.restore()
    await expectSuccess(one.chat.login(agent, service.signatureFor(agent)))
    const isReached = () => {
      const pushed = vi.fn()
      const forget = service.onOfflinePush(pushed)
      service.post(
        { from: lawyer, userID: sales },
        { elemType: ElemType.text, textElem: { text: '在吗' } },
        { push: { desc: '' } as OfflinePushInfo },
      )
      forget()
      return pushed.mock.calls.length > 0 || service.as(lawyer).getUserStatus([sales])[0]!.statusType === StatusType.online
    }
    await expect.poll(isReached).toBe(false)
  },
)
