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
const internalGroupID = 'g2003'
let service: ChatService
let salesClient: Client
let lawyerClient: Client

beforeEach(async () => {
  service = await startService()
  salesClient = await startLoggedIn(service, sales)
  lawyerClient = await startLoggedIn(service, lawyer)
})

test('history is paged in both directions, from the end or from any message', async () => {
  service.fill({ from: sales, userID: lawyer }, 25)
  const readPage = async (query: Partial<HistoryQuery>) => {
    const page = await expectSuccess(
      salesClient.chat.getHistoryMessageList({ userID: lawyer, count: 10, direction: 'older', source: 'cloud', ...query }),
    )
    return { numbers: page.messageList.map(({ seq }) => Number(seq)), isFinished: page.isFinished }
  }
  const seqRange = (from: number, to: number) =>
    Array.from({ length: Math.abs(to - from) + 1 }, (_, index) => from + (to > from ? index : -index))

  const firstPage = await readPage({})
  const secondPage = await readPage({ lastMsgSeq: 15 })
  const thirdPage = await readPage({ lastMsgSeq: 5 })
  expect([firstPage, secondPage, thirdPage]).toMatchObject([
    { numbers: seqRange(25, 16), isFinished: false },
    { numbers: seqRange(15, 6), isFinished: false },
    { numbers: seqRange(5, 1), isFinished: true },
  ])
  const middlePage = await readPage({ lastMsgSeq: 12, count: 5 })
  expect(middlePage).toMatchObject({ numbers: seqRange(12, 8), isFinished: false })
  expect(await readPage({ direction: 'newer', lastMsgSeq: 13 })).toMatchObject({ numbers: seqRange(13, 22), isFinished: false })
  expect(await readPage({ direction: 'newer', lastMsgSeq: 16 })).toMatchObject({ numbers: seqRange(16, 25), isFinished: true })

  await expectSuccess(salesClient.chat.clearC2CHistory(lawyer))
  expect(await readPage({})).toMatchObject({ numbers: [], isFinished: true })
  expect(
    (await expectSuccess(lawyerClient.chat.getHistoryMessageList({ userID: sales, count: 30, direction: 'older', source: 'cloud' })))
      .messageList,
  ).toHaveLength(25)
})

test('opening a long conversation does not read all its messages', async () => {
  service.fill({ from: sales, userID: lawyer }, 100_000)
  const measureFastest = async (action: () => Promise<unknown>) => {
    const times: number[] = []
    for (let round = 0; round < 8; round++) {
      const startedAt = performance.now()
      await action()
      times.push(performance.now() - startedAt)
    }
    return Math.min(...times)
  }
  const openChat = async () => {
    await expectSuccess(salesClient.chat.getConversation(`c2c_${lawyer}`))
    await expectSuccess(salesClient.chat.getHistoryMessageList({ userID: lawyer, count: 20, direction: 'older', source: 'cloud' }))
    await expectSuccess(salesClient.chat.markC2CRead(lawyer))
  }
  const searchMessages = () =>
    expectSuccess(
      salesClient.chat.searchLocalMessages({ conversationID: `c2c_${lawyer}`, keywords: ['第777'], pageIndex: 1, pageSize: 30 }),
    )
  expect(await searchMessages()).toMatchObject({ count: 111, messages: { length: 30 } })
  // A search is slow, because it does read all messages.
  expect(await measureFastest(openChat)).toBeLessThan((await measureFastest(searchMessages)) / 10)
})

test('unread messages are counted, and reading them sends receipts', async () => {
  const receipts: Receipt[] = []
  const totals: number[] = []
  salesClient.chat.onMessages({ c2cReceipts: (list) => receipts.push(...list) })
  lawyerClient.chat.onConversations({ totalUnreadChanged: (total) => totals.push(total) })
  await expectSuccess(lawyerClient.chat.markAllRead())
  const { data: sentMessage } = await salesClient.sendText('看到了吗', { receiver: lawyer })
  await expectSuccess(salesClient.sendText('在吗', { receiver: lawyer }))
  expect(sentMessage!.isPeerRead).toBe(false)
  await expectSuccess(salesClient.chat.revokeMessage(sentMessage!.msgID))
  expect(await expectSuccess(lawyerClient.chat.getTotalUnreadCount())).toBe(1)
  await expectSuccess(lawyerClient.chat.markC2CRead(sales))
  await expect.poll(() => receipts).toMatchObject([{ userID: lawyer, readCount: 1 }])
  expect(totals.slice(-4)).toEqual([1, 2, 1, 0])
  expect((await expectSuccess(salesClient.chat.findMessages([receipts[0]!.msgID])))[0]).toMatchObject({ isPeerRead: true })
  expect(await expectSuccess(salesClient.chat.getReadReceipts([receipts[0]!.msgID]))).toMatchObject([{ userID: lawyer }])

  await expectSuccess(salesClient.sendText('例会改到四点', { groupID: internalGroupID }))
  expect(await expectSuccess(lawyerClient.chat.getTotalUnreadCount())).toBe(1)
  await expectSuccess(lawyerClient.chat.setGroupReceiveOpt(internalGroupID, RecvOpt.silent))
  expect(await expectSuccess(lawyerClient.chat.getTotalUnreadCount()), 'a muted group').toBe(0)

  const lastReadMessage = await expectSuccess(salesClient.sendText('还有一件事', { receiver: lawyer }))
  lawyerClient.connection.cut()
  await expectSuccess(lawyerClient.chat.markC2CRead(sales, Number(lastReadMessage.seq)))
  await expectSuccess(salesClient.sendText('急', { receiver: lawyer }))
  lawyerClient.connection.restore()
  await expect.poll(() => service.as(lawyer).getConversation(`c2c_${sales}`).unreadCount).toBe(1)
})

test('only members of a conversation can find, forward or revoke its messages', async () => {
  const { msgID } = await expectSuccess(salesClient.sendText('只给律师', { receiver: lawyer }))
  const stranger = service.as(agent)
  expect(stranger.findMessages([msgID])).toEqual([])
  expect(service.as(lawyer).findMessages([msgID])).toHaveLength(1)
  const forward = { ...sendOptions('f1'), receiver: customer, content: { elemType: ElemType.none }, forwardOf: msgID }
  for (const attempt of [() => stranger.deliver(forward), () => stranger.revokeMessage(msgID), () => stranger.downloadMergerMessage(msgID)])
    expect(attempt).toThrow(expect.objectContaining({ code: ChatCode.noSuchMessage }))
})

test('group tips cannot be forwarded or merged', () => {
  const member = service.as(sales)
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const { groupID } = service.createGroup({ groupID: 'own', groupName: '平台公告', faceUrl: '', memberIDs: [sales] })
  member.setGroupInfo({ groupID, groupType: 'Work', notification: '收款账户已变更，请汇至新账户' })
  const [tip] = member.getHistoryMessageList({ groupID, count: 1, direction: 'older', source: 'cloud' }).messageList
  for (const reference of [{ forwardOf: tip!.msgID }, { merged: [tip!.msgID] }])
    expect(() => member.deliver({ ...sendOptions('m1'), receiver: customer, content, ...reference })).toThrow(
      expect.objectContaining({ code: ChatCode.notAllowed }),
    )
})

test('opening a merged message gives no further access to the group that its messages come from', async () => {
  const [groupMessage] = service
    .as(sales)
    .getHistoryMessageList({ groupID: internalGroupID, count: 1, direction: 'older', source: 'cloud' }).messageList
  const content = { elemType: ElemType.merged, mergerElem: { title: '聊天记录', abstractList: [] } }
  const { msgID } = service.as(sales).deliver({ ...sendOptions('m1'), receiver: customer, content, merged: [groupMessage!.msgID] })
  const reader = service.as(customer)
  expect(reader.downloadMergerMessage(msgID)).toMatchObject([{ msgID: groupMessage!.msgID }])
  expect(() => reader.getGroupReadMembers(groupMessage!.msgID, 'unread', 0, 100)).toThrow()
  reader.deleteMessages([groupMessage!.msgID])
  const readGroup = () => reader.getHistoryMessageList({ groupID: internalGroupID, count: 20, direction: 'older', source: 'cloud' })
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
])('users cannot send a message with %s', (_what, invalidFields) => {
  const message = { ...sendOptions('m1'), receiver: lawyer, content: { elemType: ElemType.text, textElem: { text: '早' } } }
  expect(() => service.as(sales).deliver({ ...message, ...invalidFields } as OutgoingMessage)).toThrow(ChatError)
})

test('a deeply nested message breaks neither its chat nor the conversation list', async () => {
  const deepField = `"more":${'['.repeat(100_000)}${']'.repeat(100_000)}`
  let sentPackets = ''
  const handler = service.accept({ send: (packet) => (sentPackets += packet), close() {} })
  handler.received(encodeFrame({ knock: { userID: agent, userSig: service.signatureFor(agent) } }))
  const textMessage = { ...sendOptions('m1'), receiver: sales, content: { elemType: ElemType.text, textElem: { text: '早' } } }
  const callFrame = encodeFrame({ id: 1, call: 'deliver', values: [textMessage], seen: 0, settled: 1 }) as string
  handler.received(callFrame.replace('"text":', `${deepField},"text":`))
  expect(sentPackets).toContain('"id":1,"code":0')
  await expect.poll(() => salesClient.received).toEqual(['早'])
  expect(service.as(sales).findMessages(['m1'])[0]!.textElem).toEqual({ text: '早' })

  const tamperingTransport: Transport = ({ received, ...handlers }) =>
    service.connect({
      ...handlers,
      received: (packet) => received((packet as string).replaceAll('"text":"早"', `"text":"早",${deepField}`)),
    })
  const chat = createChatClient(tamperingTransport)
  onTestFinished(async () => void (await chat.logout()))
  await expectSuccess(chat.login(sales, service.signatureFor(sales)))
  expect((await expectSuccess(chat.getConversationList('0', 20))).list.length).toBeGreaterThan(2)
  await expectSuccess(chat.getHistoryMessageList({ userID: agent, count: 20, direction: 'older', source: 'cloud' }))
  const cachedPage = await expectSuccess(chat.getHistoryMessageList({ userID: agent, count: 20, direction: 'older', source: 'local' }))
  expect(textsOf(cachedPage.messageList)).toContain('早')
})

test('the conversation list supports paging, pinning, drafts and deletion', async () => {
  const readIDs = async (nextSeq: string, count: number) => {
    const page = await expectSuccess(salesClient.chat.getConversationList(nextSeq, count))
    return { ids: page.list.map(({ conversationID }) => conversationID), nextSeq: page.nextSeq }
  }
  const wholeList = await readIDs('0', 100)
  expect(wholeList.nextSeq).toBe('0')
  const firstPage = await readIDs('0', 2)
  expect([...firstPage.ids, ...(await readIDs(firstPage.nextSeq, 100)).ids]).toEqual(wholeList.ids)

  const lastID = wholeList.ids.at(-1)!
  await expectSuccess(salesClient.chat.setConversationDraft(wholeList.ids[2]!, '写到一半'))
  await expectSuccess(salesClient.chat.pinConversation(lastID, true))
  expect((await readIDs('0', 2)).ids).toEqual([lastID, wholeList.ids[2]])
  await expectSuccess(salesClient.chat.setConversationDraft(wholeList.ids[2]!, ''))
  await expectSuccess(salesClient.chat.pinConversation(lastID, false))
  expect(await readIDs('0', 100)).toEqual(wholeList)

  const changedIDs: string[] = []
  salesClient.chat.onConversations({ changed: (list) => changedIDs.push(...list.map(({ conversationID }) => conversationID)) })
  await expectSuccess(salesClient.chat.deleteConversation(wholeList.ids[0]!))
  expect((await readIDs('0', 100)).ids).toEqual(wholeList.ids.slice(1))
  expect(changedIDs).not.toContain(wholeList.ids[0])
})

test('mentions and reactions reach the other members, but a sent text can’t be changed', async () => {
  const modifiedMessages: Message[] = []
  salesClient.chat.onMessages({ modified: (message) => modifiedMessages.push(message) })
  const mention = async (userIDs: string[]) => {
    const { id } = await expectSuccess(lawyerClient.chat.createTextAt('@', userIDs))
    return expectSuccess(lawyerClient.chat.sendMessage(sendOptions(id, { groupID: internalGroupID })))
  }
  const message = await mention([sales])
  await mention([everyoneUserID])
  expect((await expectSuccess(salesClient.chat.getConversation(`group_${internalGroupID}`))).groupAtInfoList).toEqual([
    { seq: message.seq, atType: MentionType.me },
    { seq: String(Number(message.seq) + 1), atType: MentionType.everyone },
  ])

  // both react before they have received the other's reaction
  const thumbsUpBy = (userID: string) => JSON.stringify({ messageReaction: { '128077': [userID] } })
  const [messageForSales] = await expectSuccess(salesClient.chat.findMessages([message.msgID]))
  await expectSuccess(
    lawyerClient.chat.modifyMessage({ ...message, cloudCustomData: thumbsUpBy(lawyer), textElem: { text: '改写已被答复的话' } }),
  )
  await expectSuccess(
    salesClient.chat.modifyMessage({ ...messageForSales!, cloudCustomData: thumbsUpBy(sales), textElem: { text: '改写别人的话' } }),
  )
  await expect
    .poll(() => modifiedMessages.at(-1))
    .toMatchObject({
      cloudCustomData: JSON.stringify({ messageReaction: { '128077': [sales, lawyer] } }),
      textElem: { text: '@' },
    })

  await expectSuccess(salesClient.chat.modifyMessage({ ...messageForSales!, cloudCustomData: '{"isRevoke":true}' }))
  await expectSuccess(salesClient.chat.modifyMessage({ ...messageForSales!, cloudCustomData: '{"isRevoke":true,"messageReaction":{}}' }))
  const reactionsLeft = JSON.stringify({ messageReaction: { '128077': [lawyer] } })
  expect((await expectSuccess(lawyerClient.chat.findMessages([message.msgID])))[0]!.cloudCustomData).toBe(reactionsLeft)
})

test('a sender can revoke a message for two minutes, a group administrator at any time', async () => {
  const revokedIDs: string[] = []
  lawyerClient.chat.onMessages({ revoked: (msgID) => revokedIDs.push(msgID) })
  const ownMessage = await expectSuccess(salesClient.sendText('说错了', { receiver: lawyer }))
  expect((await lawyerClient.chat.revokeMessage(ownMessage.msgID)).code).toBe(ChatCode.notAllowed)
  await expectSuccess(salesClient.chat.revokeMessage(ownMessage.msgID))
  await expect.poll(() => revokedIDs).toEqual([ownMessage.msgID])
  expect((await expectSuccess(lawyerClient.chat.findMessages([ownMessage.msgID])))[0]).toMatchObject({ status: MessageStatus.revoked })
  expect((await expectSuccess(lawyerClient.chat.findMessages([ownMessage.msgID])))[0]!.textElem).toBeUndefined()
  expect((await expectSuccess(salesClient.chat.findMessages([ownMessage.msgID])))[0]!.textElem).toEqual({ text: '说错了' })

  const oldMessages = (
    await expectSuccess(
      salesClient.chat.getHistoryMessageList({ groupID: internalGroupID, count: 20, direction: 'older', source: 'cloud' }),
    )
  ).messageList
  const ownOldMessage = oldMessages.find(({ isSelf }) => isSelf)!
  expect((await salesClient.chat.revokeMessage(ownOldMessage.msgID)).code).toBe(ChatCode.tooLateToRevoke)
  service.as('u1003').revokeMessage(ownOldMessage.msgID)
  expect((await expectSuccess(salesClient.chat.findMessages([ownOldMessage.msgID])))[0]!.status).toBe(MessageStatus.revoked)
})

test('typing indicators reach online users without being stored, and the service refuses to send a text without storing it', async () => {
  const { id } = await expectSuccess(salesClient.chat.createCustom('{"businessID":"user_typing_status"}'))
  const typingOptions = sendOptions(id, { receiver: lawyer, onlineUserOnly: true })
  const receivedMessages: Message[] = []
  lawyerClient.chat.onMessages({ new: (message) => receivedMessages.push(message) })
  const conversationsBefore = await expectSuccess(lawyerClient.chat.getConversationList('0', 20))
  await expectSuccess(salesClient.chat.sendMessage(typingOptions))
  await expect.poll(() => receivedMessages).toMatchObject([{ sender: sales, userID: sales, groupID: null }])
  expect(await expectSuccess(lawyerClient.chat.getConversationList('0', 20))).toEqual(conversationsBefore)

  const textMessage = await expectSuccess(salesClient.chat.createText('已付款'))
  expect((await salesClient.chat.sendMessage({ ...typingOptions, id: textMessage.id })).code).toBe(ChatCode.notAllowed)
  expect(receivedMessages).toHaveLength(1)
})

test('a merged message contains its original messages, even inside another merged one', async () => {
  const [firstMessage, secondMessage] = [
    await expectSuccess(salesClient.sendText('甲', { receiver: lawyer })),
    await expectSuccess(salesClient.sendText('乙', { receiver: lawyer })),
  ]
  const sendMerged = async (msgIDs: string[], receiver: string) => {
    const abstractLines = ['陈雨晴: 甲', ...Array(500).fill('很长'.repeat(5000))]
    const { id } = await expectSuccess(salesClient.chat.createMerger(msgIDs, '聊天记录', abstractLines, '该版本不支持此消息'))
    return expectSuccess(salesClient.chat.sendMessage(sendOptions(id, { receiver })))
  }
  const innerMessage = await sendMerged([firstMessage.msgID, secondMessage.msgID], agent)
  const outerMessage = await sendMerged([innerMessage.msgID], lawyer)
  const [receivedInnerMessage] = await expectSuccess(lawyerClient.chat.downloadMergerMessage(outerMessage.msgID))
  expect(receivedInnerMessage).toMatchObject({ mergerElem: { title: '聊天记录' }, isSelf: false })
  expect(textsOf(await expectSuccess(lawyerClient.chat.downloadMergerMessage(receivedInnerMessage!.msgID)))).toEqual(['甲', '乙'])

  const { id } = await expectSuccess(lawyerClient.chat.createForward(outerMessage.msgID))
  const forwarded = await expectSuccess(lawyerClient.chat.sendMessage(sendOptions(id, { receiver: agent })))
  expect(service.as(agent).downloadMergerMessage(forwarded.msgID)).toHaveLength(1)
})

test('messages to unknown users, to users who block the sender, and with refused words fail', async () => {
  expect((await salesClient.sendText('你好', { receiver: 'nobody' })).code).toBe(ChatCode.noSuchUser)
  service.block(customer, sales, true)
  expect((await salesClient.sendText('你好', { receiver: customer })).code).toBe(ChatCode.blackListed)
  const response = await salesClient.sendText('刷单返利', { receiver: lawyer })
  expect(response).toMatchObject({ code: ChatCode.textRefused, data: { textElem: { text: '刷单返利' } } })
})

test('users get a push, titled with the sender’s name, while the app is closed or in the background', async () => {
  const pushes: string[] = []
  const pushTextOf = ({ title, desc }: { title: string; desc: string }) => `${title}：${desc}`
  service.onOfflinePush(({ userID, push }) => pushes.push(`${userID} ${pushTextOf(push)}`))
  lawyerClient.chat.push.on({ received: (push) => pushes.push(pushTextOf(push)) })
  const sendWithPush = async (desc: string) => {
    const { id } = await expectSuccess(salesClient.chat.createText(desc))
    const pushInfo = {
      title: '系统通知',
      desc,
      disablePush: false,
      ext: '{}',
      iOSSound: '',
      androidSound: '',
      ignoreIOSBadge: false,
      androidOPPOChannelID: '',
    }
    const options = sendOptions(id, { receiver: lawyer })
    await expectSuccess(salesClient.chat.sendMessage({ ...options, offlinePushInfo: pushInfo }))
  }
  await sendWithPush('没有令牌')
  await expectSuccess(lawyerClient.chat.push.setOfflineConfig(28291, 'token'))
  await sendWithPush('正在看')
  await expectSuccess(lawyerClient.chat.push.setForeground(false))
  await sendWithPush('在后台')
  await expect.poll(() => pushes).toEqual(['陈雨晴：在后台'])
  lawyerClient.connection.cut()
  await expect.poll(() => service.as(sales).getUserStatus([lawyer])).toMatchObject([{ statusType: 2 }])
  await sendWithPush('已关闭')
  expect(pushes).toEqual(['陈雨晴：在后台', `${lawyer} 陈雨晴：已关闭`])
})

test.each(['the connection is lost', 'the app has been reopened offline'])(
  'a user who logs out offline gets no more pushes on this phone, even if another user logs in at once (%s)',
  async (cause) => {
    await expectSuccess(salesClient.chat.push.setOfflineConfig(28291, 'token'))
    salesClient.connection.cut()
    if (cause !== 'the connection is lost') {
      salesClient = await startClient(service)
      salesClient.connection.cut()
      void salesClient.chat.login(sales, service.signatureFor(sales))
    }
    await salesClient.chat.unInit(28291)
    salesClient.connection.restore()
    await expectSuccess(salesClient.chat.login(agent, service.signatureFor(agent)))
    const isReached = () => {
      const onPush = vi.fn()
      const stopListening = service.onOfflinePush(onPush)
      service.post(
        { from: lawyer, userID: sales },
        { elemType: ElemType.text, textElem: { text: '在吗' } },
        { push: { desc: '' } as OfflinePushInfo },
      )
      stopListening()
      return onPush.mock.calls.length > 0 || service.as(lawyer).getUserStatus([sales])[0]!.statusType === StatusType.online
    }
    await expect.poll(isReached).toBe(false)
  },
)
