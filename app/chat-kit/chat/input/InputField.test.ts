import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { sendOptions } from '../../../../stand-in/chat/testClients'
import sound from '../../../../stand-in/samples/audio.m4a?url'
import { button } from '../../../../test/button'
import { groupChat, openChatPage } from '../../../../test/chat'
import { compose, insertText } from '../../../../test/compose'
import { longPress } from '../../../../test/longPress'
import { accountStore } from '../../../core/account/accountStore'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { audio } from '../../../platform/audio'
import {
  ChatCode,
  chat,
  ElemType,
  groupConversationID,
  type Member,
  MentionType,
  MessageStatus,
  messageWith,
  Role,
  singleConversationID,
  success,
} from '../../../platform/chat'
import { store } from '../../../platform/store'
import { util } from '../../../platform/util'
import { wait } from '../../../platform/wait'
import { createQuote, readQuote, typingSupportData } from '../../models/customData'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import type { KitGroup } from '../../models/KitGroup'
import { typing } from '../../models/typing'
import { insertEarlierText } from './insertEarlierText'
import { KitInputTextFieldController } from './KitInputTextFieldController'
import { findMentionableMembers, mentionSender, nameInMentions } from './mentions'
import { sendSticker } from './sendInputText'

const customer = 'c5003'
const groupID = 'g7'
const field = () => page.getByRole('textbox', { name: '消息' })
const log = () => page.getByRole('log')

/** Closes the chat even if it is the only open page. */
const leaveChat = () => navigator.close(navigator.topPage!)

const openSingle = () => openChatPage('/plainChat', () => ({ userID: customer }))

/** Opens a group of the user and two other members. The first id in `order` becomes the owner. */
async function openGroup(order: (self: string) => string[] = (self) => [self, 'm1', 'm2']) {
  const chatPage = await openChatPage('/plainChat', (world, self) => {
    for (const [userID, nickName] of [
      ['m1', '王 芳'],
      ['m2', '李强'],
    ] as const)
      world.chat.addUser({ userID, nickName, faceUrl: '', customInfo: {} })
    world.chat.createGroup({ groupID, groupName: '咨询群', faceUrl: '', memberIDs: order(self), groupType: 'Public' })
    return { groupID }
  })
  return { ...chatPage, as: (userID: string) => chatPage.world.chat.as(userID) }
}

test('the draft of a conversation is kept with its mentions until the message is sent', async () => {
  const { as, self } = await openGroup()
  const conversationID = groupConversationID(groupID)
  await userEvent.type(field(), '请@')
  await page.getByPlaceholder('搜索').fill('王')
  await button(/王 芳/).click()
  await expect.element(field()).toHaveFocus()
  await userEvent.keyboard('回电')
  leaveChat()
  await expect.poll(() => as(self).getConversation(conversationID).draftText).toBe('请@王 芳 回电')

  void pushNamed('/plainChat', { args: { groupID } })
  await expect.element(field()).toHaveTextContent('请@王 芳 回电')
  await button('发送').click()
  await expect.element(log()).toHaveTextContent('请@王 芳 回电')
  await expect.poll(() => as('m1').getConversation(conversationID).groupAtInfoList).toMatchObject([{ atType: MentionType.me }])
  expect(as('m2').getConversation(conversationID).groupAtInfoList).toEqual([])
  await expect.poll(() => as(self).getConversation(conversationID).draftText).toBe('')
})

test('a chat that was reopened before the login to the chat service works normally after the login', async () => {
  const { as, self, world } = await openGroup()
  leaveChat()
  await chat.logout()
  // The reopened page has the conversation as it was when the page was first opened.
  const outdatedFields = { draftText: '在吗', groupAtInfoList: [{ seq: '99', atType: MentionType.me }] }
  void pushNamed('/plainChat', { args: { conversation: groupChat(groupID, outdatedFields) } })
  await expect.poll(() => document.querySelector('[role=progressbar]')).not.toBeNull()
  await chat.login(self, world.chat.signatureFor(self))
  await userEvent.type(field(), '请@')
  await button(/王 芳/).click()
  world.chat.postText({ from: 'm1', groupID }, '我在')
  await expect.element(log()).toHaveTextContent('我在')
  expect(page.getByText('条@我消息').query()).toBeNull()
  leaveChat()
  await expect.poll(() => as(self).getConversation(groupConversationID(groupID)).draftText).toBe('请@王 芳 ')
})

test('a draft from another device is restored', async () => {
  const conversationID = singleConversationID(customer)
  await openChatPage('/plainChat', (world, self) => {
    const service = world.chat.as(self)
    service.setConversationDraft(conversationID, '下午')
    return { conversation: service.getConversation(conversationID) }
  })
  await expect.element(field()).toHaveTextContent('下午')
})

test('a draft appears only in the chat account that wrote it, and keeps its quote while another account writes', async () => {
  const { world, self } = await openSingle()
  const reopenAs = async (userID: string) => {
    leaveChat()
    await chat.login(userID, world.chat.signatureFor(userID))
    void pushNamed('/plainChat', { args: { userID: customer } })
  }
  await expect.element(log().getByText('会员里包含吗')).toBeVisible()
  longPress(log().getByText('会员里包含吗').element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await userEvent.type(field(), '稍后回复')
  await expect.poll(() => world.chat.as(self).getConversation(singleConversationID(customer)).draftText).toBe('稍后回复')
  await reopenAs('u1005')
  await userEvent.type(field(), '您好')
  await expect.element(field()).toHaveTextContent(/^您好$/)
  await reopenAs(self)
  await expect.element(field()).toHaveTextContent(/^稍后回复$/)
  await expect.element(button('取消回复')).toBeVisible()
})

test('a draft that an older build has stored is restored with its quote', async () => {
  const input = new KitInputTextFieldController()
  input.setText('稍后回复')
  const draft = { state: input.state, quoted: messageWith({ msgID: 'question', textElem: { text: '在吗' } }) }
  await openChatPage('/plainChat', () => {
    void accountStore.set(`chat draft ${singleConversationID(customer)}`, JSON.stringify(draft))
    return { userID: customer }
  })
  await expect.element(field()).toHaveTextContent('稍后回复')
  await expect.element(button('取消回复')).toBeVisible()
})

test('sending a draft on a second page of the same chat also removes it from the first page', async () => {
  const { world, self } = await openSingle()
  await userEvent.type(field(), '包含的')
  await expect.poll(() => world.chat.as(self).getConversation(singleConversationID(customer)).draftText).toBe('包含的')
  void pushNamed('/plainChat', { args: { userID: customer }, preventDuplicates: false })
  await expect.poll(() => document.querySelector('[data-covered] [role=log]')).not.toBeNull()
  await expect.element(field()).toHaveTextContent('包含的')
  await button('发送').click()
  await userEvent.type(field(), '还有别的')
  pop()
  await expect.element(field()).toHaveTextContent(/^还有别的$/)
  await button('发送').click()
  const loadLastMessages = () =>
    world.chat.as(self).getHistoryMessageList({ userID: customer, count: 2, direction: 'older', source: 'cloud' })
  await expect.poll(() => loadLastMessages().messageList.map(({ textElem }) => textElem?.text)).toEqual(['还有别的', '包含的'])
})

test('typing "@" over a selected text opens the list of members, but deleting the text after an "@" does not', async () => {
  await openGroup()
  const members = page.getByPlaceholder('搜索')
  await userEvent.type(field(), '请看')
  await userEvent.keyboard('{Control>}a{/Control}@')
  await expect.element(members).toBeVisible()
  pop()
  await userEvent.type(field(), 'a{Backspace}')
  await wait(200) // the list opens with a delay
  expect(members.query()).toBeNull()
})

test('the draft of a reply keeps its quote, even after a new login', async () => {
  const { world, self } = await openSingle()
  const question = log().getByText('会员里包含吗')
  await expect.element(question).toBeVisible()
  longPress(question.element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await userEvent.type(field(), '包含的')
  leaveChat()
  await chat.logout()
  await chat.login(self, world.chat.signatureFor(self))
  void pushNamed('/plainChat', { args: { userID: customer } })
  await expect.element(field()).toHaveTextContent('包含的')
  await button('发送').click()
  const getLastMessage = () => world.chat.as(customer).getConversation(singleConversationID(self)).lastMessage!
  await expect.poll(() => readQuote(getLastMessage())?.messageAbstract).toContain('会员里包含吗')
})

test('a draft loses its quote if the quoted message was revoked while the chat was closed', async () => {
  const { world, self } = await openSingle()
  const question = world.chat.postText({ from: customer, userID: self }, '底价三百万可以吗')
  await expect.element(log().getByText('底价三百万可以吗')).toBeVisible()
  longPress(log().getByText('底价三百万可以吗').element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await userEvent.type(field(), '可以')
  leaveChat()
  for (let index = 0; index < 60; index++) world.chat.postText({ from: customer, userID: self }, '还在吗')
  const cachedResponse = await chat.findMessages([question.msgID])
  await chat.logout()
  world.chat.as(customer).revokeMessage(question.msgID)
  await chat.login(self, world.chat.signatureFor(self))
  vi.spyOn(chat, 'findMessages').mockResolvedValueOnce(cachedResponse) // offline, the phone's own copy is returned
  void pushNamed('/plainChat', { args: { userID: customer } })
  await expect.element(field()).toHaveTextContent('可以')
  const cancelButton = button('取消回复')
  await expect.element(cancelButton).toBeVisible()
  ;(cancelButton.element() as HTMLElement).focus()
  chat.events.messages.fire('missed')
  await expect.element(cancelButton).not.toBeInTheDocument()
  await expect.element(button('语音')).toHaveFocus()
})

test('a refused or revoked reply keeps its mention and its quote when it is edited and sent again', async () => {
  const { as, world } = await openGroup((self) => ['m1', self, 'm2'])
  world.chat.postText({ from: 'm1', groupID }, '谁去开庭')
  await expect.element(log().getByText('谁去开庭')).toBeVisible()
  for (let round = 0; round < 2; round++) {
    longPress(log().getByText('谁去开庭').element())
    await page.getByRole('menuitem', { name: '回复' }).click()
  }
  await userEvent.type(field(), '刷单返利')
  await button('发送').click()

  const getReplies = () => {
    const { messageList } = as('m1').getHistoryMessageList({ groupID, count: 9, direction: 'older', source: 'cloud' })
    return messageList.filter((message) => readQuote(message)?.messageAbstract.includes('谁去开庭'))
  }
  const sendAgain = async (count: number) => {
    await expect.element(field()).toHaveTextContent(/^@王 芳 刷单返利$/)
    await button('发送').click()
    await expect.poll(getReplies).toHaveLength(count)
    expect(as('m1').getConversation(groupConversationID(groupID)).groupAtInfoList).toHaveLength(count)
  }
  world.chat.refusedWords.clear()
  await sendAgain(1)
  await chat.revokeMessage(getReplies()[0]!.msgID)
  await button('重新编辑').click()
  await sendAgain(2)
  as('m1').revokeMessage(getReplies().find(({ status }) => status === MessageStatus.sent)!.msgID)
  await expect.element(log().getByText('管理员撤回了一条消息')).toBeVisible()
})

test('a double tap sends a message only once, and a text stays in the input if no message can be created', async () => {
  const { world, self } = await openSingle()
  const create = vi.spyOn(chat, 'createText').mockResolvedValueOnce({ code: ChatCode.notLoggedIn, desc: '', data: null })
  onTestFinished(() => create.mockRestore())
  await userEvent.type(field(), '在吗{[}爱你]')
  const sendButton = button('发送').element() as HTMLElement
  sendButton.click()
  await expect.element(field()).toHaveTextContent('在吗[爱你]')
  await button('发送').dblClick()
  await expect.element(field()).toHaveTextContent('')
  await expect.element(button('更多')).toHaveAttribute('aria-expanded', 'false')
  await expect
    .poll(() => world.chat.as(customer).getConversation(singleConversationID(self)).lastMessage?.textElem?.text)
    .toBe('在吗[爱你]')
  expect(world.chat.search(self, '在吗')[0]?.messages).toHaveLength(1)
})

test('a double tap on "发送" does not open a panel, although the button "更多" replaces "发送" after the first tap', async () => {
  await openSingle()
  await userEvent.type(field(), '在吗')
  const tapAt = (timeStamp: number, name: string) => {
    const click = new PointerEvent('click', { bubbles: true, cancelable: true, pointerType: 'touch', detail: 1 })
    Object.defineProperty(click, 'timeStamp', { value: timeStamp })
    button(name).element().dispatchEvent(click)
  }
  const now = performance.now()
  tapAt(now, '发送')
  await expect.element(button('更多')).toBeVisible()
  tapAt(now + 200, '更多')
  await wait(10)
  expect(button('更多').element()).toHaveAttribute('aria-expanded', 'false')
  tapAt(now + 1000, '更多')
  await expect.element(button('更多')).toHaveAttribute('aria-expanded', 'true')
})

test('Chinese words can be composed, even right after sending a message', async () => {
  await openSingle()
  await field().click()
  for (const [letters, words] of [
    ['ni hao', '你好'],
    ['zai ma', '在吗'],
  ] as const) {
    await compose(letters.slice(0, 2))
    await compose(letters)
    await insertText(words)
    await expect.element(field()).toHaveTextContent(words)
    await button('发送').click()
    await expect.element(log().getByText(words, { exact: true })).toBeVisible()
  }
  // Sent while the text is still being composed.
  await compose('你好吗')
  await button('发送').click()
  await expect.element(log().getByText('你好吗', { exact: true })).toBeVisible()
  await userEvent.keyboard('13800')
  await expect.element(field()).toHaveTextContent(/^13800$/)
})

test('the end of a long text is visible after it was pasted into the empty field', async () => {
  await openSingle()
  await field().click()
  await insertText('字'.repeat(78))
  await expect.element(button('发送')).toBeVisible()
  const { scrollTop, clientHeight, scrollHeight } = field().element()
  expect(scrollTop + clientHeight).toBe(scrollHeight)
})

test('the newest message stays right above the input while the keyboard and the panels replace each other', async () => {
  const { innerWidth: width, innerHeight: height } = window
  onTestFinished(() => page.viewport(width, height))
  await openSingle()
  await expect.element(log()).toHaveTextContent('会员里包含吗')
  const getDistanceToEnd = () =>
    log().element().firstElementChild!.getBoundingClientRect().bottom - log().element().getBoundingClientRect().bottom
  const getFieldBottom = () => field().element().getBoundingClientRect().bottom
  const waitUntilFieldBottomIs = async (expected: number) => {
    await expect.poll(() => getFieldBottom()).toBeCloseTo(expected, 0)
    await expect.poll(() => Math.abs(getDistanceToEnd())).toBeLessThan(2)
  }
  const initialBottom = getFieldBottom()
  await field().click()
  await page.viewport(width, height - 300)
  await waitUntilFieldBottomIs(initialBottom - 300)
  await expect.poll(() => store.get('chat_kit_keyboardHeight')).toBe(300)

  await button('表情').click()
  await page.viewport(width, height)
  await new Promise(requestAnimationFrame)
  expect(getFieldBottom()).toBeLessThan(initialBottom - 240)
  await waitUntilFieldBottomIs(initialBottom - 248)
  await button('更多').click()
  await waitUntilFieldBottomIs(initialBottom - 248)
  await button('更多').click()
  await waitUntilFieldBottomIs(initialBottom)

  // Space for the keyboard is reserved before it appears.
  await button('表情').click()
  await waitUntilFieldBottomIs(initialBottom - 248)
  ;(button('键盘').element() as HTMLElement).click() // the locator would click too late, because the space is reserved only for a moment
  await waitUntilFieldBottomIs(initialBottom - 300)
})

test('switching from voice messages to the stickers shows the unsent text, but does not focus it', async () => {
  await openSingle()
  await field().fill('写到一半')
  await button('语音').click()
  await button('表情').click()
  await expect.element(field()).toHaveTextContent('写到一半')
  await expect.element(button('键盘')).toBeVisible()
  await expect.element(field()).not.toHaveFocus()
})

test('a muted user sees the reason, and can write again as soon as the ban ends', async () => {
  const { as, self, world } = await openGroup((ownID) => ['m1', ownID, 'm2'])
  await expect.element(field()).toBeVisible()
  const dataTransfer = new DataTransfer()
  dataTransfer.items.add(new File(['合同'], '合同.txt'))
  const drag = (type: string) =>
    log()
      .element()
      .dispatchEvent(new DragEvent(type, { bubbles: true, dataTransfer }))
  const overlay = page.getByText('发送给', { exact: false })
  drag('dragenter')
  await expect.element(overlay).toBeVisible()
  drag('dragleave')

  as('m1').setGroupInfo({ groupID, groupType: 'Public', isAllMuted: true })
  await expect.element(page.getByText('全员禁言中')).toBeVisible()
  expect(field().query()).toBeNull()
  drag('dragenter')
  await wait(100) // an overlay for the muted user would appear by now
  expect(overlay.query()).toBeNull()
  drag('dragleave')
  as('m1').setGroupMemberRole(groupID, self, 300)
  await expect.element(field()).toBeVisible()
  as('m1').setGroupMemberRole(groupID, self, 200)
  as('m1').setGroupInfo({ groupID, groupType: 'Public', isAllMuted: false })
  await expect.element(field()).toBeVisible()

  as('m1').muteGroupMember(groupID, self, 2)
  await expect.element(page.getByText('您被禁言', { exact: true })).toBeVisible()
  await expect.element(field()).toBeVisible()
  await userEvent.type(field(), '写到一半')
  const draft = async () => (await chat.getConversation(groupConversationID(groupID))).data?.draftText
  await expect.poll(draft).toBe('写到一半')
  world.chat.removeFromGroup(groupID, 'm1', [self])
  await expect.element(page.getByText('您不是群成员')).toBeVisible()
  await expect.element(page.getByText('写到一半')).toBeVisible()
  await expect.poll(draft).toBe('')
})

test('the other side is notified of typing at most every five seconds, and when the text is deleted', async () => {
  const notify = vi.spyOn(typing, 'sendEditStatusMessage').mockResolvedValue()
  onTestFinished(() => notify.mockRestore())
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now())
  onTestFinished(() => clock.mockRestore())
  await openSingle()
  await userEvent.type(field(), '一')
  await wait(150)
  expect(notify).not.toHaveBeenCalled()
  clock.mockReturnValue(Date.now() + 5000)
  await userEvent.type(field(), '二')
  await expect.poll(() => notify.mock.calls).toEqual([[true, customer]])
  await userEvent.type(field(), '三')
  await userEvent.clear(field())
  await expect
    .poll(() => notify.mock.calls)
    .toEqual([
      [true, customer],
      [false, customer],
    ])
})

test('a typing notice is sent to an app that supports it, and does not become a message', async () => {
  const { world, self } = await openSingle()
  const lastMessageID = () => world.chat.as(customer).getConversation(singleConversationID(self)).lastMessage?.msgID
  const text = { elemType: ElemType.text, textElem: { text: '在吗？' } } as const
  world.chat.as(customer).deliver({ ...sendOptions(util.uuidV4(), { receiver: self }), content: text, cloudCustomData: typingSupportData })
  await expect.element(log().getByText('在吗？')).toBeVisible()
  const previousID = lastMessageID()
  const send = vi.spyOn(chat, 'sendMessage')
  onTestFinished(() => send.mockRestore())
  await typing.sendEditStatusMessage(true, customer)
  expect(await send.mock.results[0]?.value).toMatchObject({ code: ChatCode.success })
  expect(lastMessageID()).toBe(previousID)
})

test('a group call invites the chosen members, and stops a playing voice message', async () => {
  const call = vi.spyOn(chat.calls, 'call').mockResolvedValue({ code: 0, desc: '', data: null })
  onTestFinished(() => call.mockRestore())
  await openGroup()
  const voice = audio.create()
  await voice.play(new URL(sound, location.href).href)
  await button('更多').click()
  await button('语音通话').click()
  await button('完成').click()
  await page.getByRole('checkbox', { name: '李强' }).click()
  await button('完成').click()
  await expect.poll(() => call.mock.calls).toEqual([[{ type: 'audio', userIDs: ['m2'], groupID }]])
  expect(voice.state).toBe('stopped')
})

test('stickers are sent with the name and index that other apps expect', () => {
  const model = { sendFaceMessage: vi.fn() } as unknown as KitChatSeparateViewModel
  void sendSticker(model, 4, 'assets/custom_face_resource/4351/ys05@2x.png')
  void sendSticker(model, 4, 'assets/custom_face_resource/4349/smile.png')
  expect(vi.mocked(model.sendFaceMessage).mock.calls).toEqual([
    [5, 'ys05'],
    [4, 'assets/custom_face_resource/4349/smile.png'],
  ])
})

const member = (userID: string, role: Role, nickName: string, nameCard = '') =>
  ({ userID, role, nickName, nameCard, friendRemark: '', faceUrl: '', muteUntil: 0 }) satisfies Member

test('"@" lists the owner and the administrators first, and only they can mention everybody at once', () => {
  const members = [
    member('m1', Role.member, 'Zoe'),
    member('m2', Role.member, 'Ann', '  '),
    member('m3', Role.owner, 'Leo'),
    member('m4', Role.administrator, 'Bob', 'Joan'),
  ]
  const findNames = (word: string, role: Role) =>
    findMentionableMembers(word, { members, self: member('me', role, 'Me') } as unknown as KitGroup).map(nameInMentions)
  expect(findNames('', Role.administrator)).toEqual(['所有人', 'Leo', 'Joan', 'Ann', 'Zoe'])
  expect(findNames('', Role.member)).toEqual(['Leo', 'Joan', 'Ann', 'Zoe'])
  expect(findNames('AN', Role.owner)).toEqual(['Joan', 'Ann'])
})

test('a sender whose name in the group is blank is mentioned by nickname', () => {
  const input = new KitInputTextFieldController()
  mentionSender({ input } as KitChatSeparateViewModel, messageWith({ sender: 'm2', nickName: 'Ann', nameCard: '  ' }))
  expect(input.text).toBe('@Ann ')
})

test('editing a revoked text again keeps its mentions', () => {
  const input = new KitInputTextFieldController()
  const members = [member('m1', Role.owner, '王 芳'), member('m2', Role.member, '李强'), member('m3', Role.member, '李强生')]
  const message = messageWith({ textElem: { text: '请@王 芳 和@李强生 \n看wang@li.cn' } })
  void insertEarlierText({ input, group: { members, self: null } } as unknown as KitChatSeparateViewModel, message)
  expect(input.text).toBe('请@王 芳 和@李强生 \n看wang@li.cn')
  expect(input.mentionedIDs).toEqual(['m1', 'm3'])
})

test('the quote of a revoked text is not added to another text that was written meanwhile', async () => {
  const question = messageWith({ msgID: 'q', seq: '1', textElem: { text: '谁去开庭' } })
  vi.spyOn(chat, 'findMessages').mockResolvedValueOnce(success([question]))
  const model = { input: new KitInputTextFieldController(), group: null, repliedMessage: null }
  const reply = messageWith({ textElem: { text: '我去' }, cloudCustomData: JSON.stringify({ messageReply: createQuote(question) }) })
  const insertion = insertEarlierText(model as unknown as KitChatSeparateViewModel, reply)
  model.input.setText('开完了')
  await insertion
  expect(model.repliedMessage).toBeNull()
})
