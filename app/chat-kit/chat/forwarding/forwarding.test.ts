import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { TestConnection } from '../../../../stand-in/chat/testClients'
import type { World } from '../../../../stand-in/World'
import { shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { compose } from '../../../../test/compose'
import { longPress } from '../../../../test/longPress'
import { clickAfter } from '../../../../test/touch'
import { navigator } from '../../../core/pages/navigator'
import { chat, ElemType, setChatTransport } from '../../../platform/chat'
import { conversations } from '../../models/KitConversationViewModel'
import { sendsWhenOnlineText } from '../../models/sending'

const [recipient, blocker] = ['c5001', 'c5002']

async function openAndTick(texts: string[], otherCount = 0) {
  let connection!: TestConnection
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    connection = new TestConnection(chat)
    setChatTransport(connection.transport)
    for (const userID of [recipient, blocker]) chat.postText({ from: userID, userID: ownID }, '在吗')
    for (let index = 0; index < otherCount; index++) {
      chat.addUser({ userID: `crowd${index}`, nickName: `路人${index}`, faceUrl: '', customInfo: {} })
      chat.postText({ from: `crowd${index}`, userID: ownID }, '在吗')
    }
    for (const text of texts) {
      const fileElem = { path: '', fileName: text, fileSize: 1, UUID: text, url: '', localUrl: '' }
      const content = text.endsWith('.pdf') ? { elemType: ElemType.file, fileElem } : { elemType: ElemType.text, textElem: { text } }
      chat.post({ from: ownID, userID: 'c5003' }, content)
    }
    return { userID: 'c5003' }
  })
  await expect.element(page.getByText(texts[0]!)).toBeVisible()
  longPress(page.getByText(texts[0]!).element())
  await page.getByRole('menuitem', { name: '多选' }).click()
  const tickedMessages = page.getByRole('checkbox', { name: '选择消息', checked: true })
  await expect.element(tickedMessages).toHaveAccessibleName(new RegExp(`^选择消息 .+：.*${texts[0]}$`))
  for (const text of texts.slice(1)) await page.getByText(text).click({ force: true })
  await expect.element(tickedMessages).toHaveLength(texts.length)
  return { world, self, connection }
}

const nameOf = (world: World, userID: string) => world.people.customers.find(({ imUserId }) => imUserId === userID)!.name
/** The chat between a user and `self`, oldest message first. */
const messagesFor = ({ chat }: World, userID: string, self: string) =>
  chat.as(userID).getHistoryMessageList({ userID: self, count: 20, direction: 'older', source: 'cloud' }).messageList.reverse()

test('if one recipient has blocked the user, the others get all messages in order, and a retry sends only the missing ones', async () => {
  const { world, self } = await openAndTick(['第一份', '第二份'])
  world.chat.block(blocker, self, true)
  await button('逐条转发').click()
  await button('多选').click()
  for (const userID of [blocker, recipient]) await page.getByRole('checkbox', { name: nameOf(world, userID) }).click()
  await button('完成').click()

  const dialog = page.getByRole('dialog', { name: '转发失败' })
  await expect.element(dialog).toHaveTextContent(nameOf(world, blocker))
  await expect.element(dialog).not.toHaveTextContent(nameOf(world, recipient))
  const textsFor = (userID: string) => messagesFor(world, userID, self).flatMap(({ textElem }) => textElem?.text ?? [])
  expect(textsFor(recipient).slice(-2)).toEqual(['第一份', '第二份'])

  world.chat.block(blocker, self, false)
  await button('重新发送').click()
  await expect.poll(shownToasts).toContain('已转发')
  for (const userID of [blocker, recipient]) expect(textsFor(userID).filter((text) => text.endsWith('份'))).toEqual(['第一份', '第二份'])
  const response = await chat.getHistoryMessageList({ userID: blocker, count: 20, direction: 'older', source: 'cloud' })
  expect(response.data!.messageList.filter(({ textElem }) => textElem?.text.endsWith('份'))).toHaveLength(2)
  await expect.element(page.getByRole('textbox', { name: '消息' })).toBeVisible()
})

test('a double tap on "取消" ends selecting messages, but does not close the chat', async () => {
  await openAndTick(['第一份'])
  await button('取消').dblClick()
  await expect.element(page.getByRole('textbox', { name: '消息' })).toBeVisible()
})

test('the title of the chat gets the focus after "取消" was pressed by keyboard', async () => {
  await openAndTick(['第一份'])
  ;(button('取消').element() as HTMLElement).focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('heading')).toHaveFocus()
})

test('messages that are forwarded offline are announced as waiting, and sent after reconnecting', async () => {
  const { world, self, connection } = await openAndTick(['第一份'])
  connection.cut()
  await button('逐条转发').click()
  const receiver = button(nameOf(world, recipient))
  await expect.element(receiver).toBeVisible()
  expect(clickAfter(250, receiver.element())).toBe(false) // the app ignores the tap, because it was meant for the previous page
  await receiver.click()
  await expect.poll(shownToasts).toEqual([sendsWhenOnlineText])
  connection.restore()
  chat.wake(false)
  await expect.poll(() => messagesFor(world, recipient, self).at(-1)?.textElem?.text).toBe('第一份')
})

test('a double tap on "多选" starts selecting several conversations, but does not end it', async () => {
  await openAndTick(['第一份', '第二份'])
  await button('逐条转发').click()
  await button('多选').dblClick()
  await expect.element(page.getByText('选择多个会话')).toBeVisible()
})

test('several messages can be forwarded as one, to a conversation that is found by name before the list has loaded it', async () => {
  const { world, self } = await openAndTick(['第一份', '第二份'], 300)
  await button('合并转发').click()
  await page.getByRole('searchbox').fill(nameOf(world, recipient))
  await expect.element(page.getByRole('button', { name: nameOf(world, blocker) })).not.toBeInTheDocument()
  await page.getByRole('button', { name: nameOf(world, recipient) }).click()
  await expect
    .poll(() => messagesFor(world, recipient, self).at(-1)!.mergerElem)
    .toEqual({
      title: '林建国的聊天记录',
      abstractList: ['林建国: 第一份', '林建国: 第二份'],
    })
})

test('new messages do not reorder the conversations to choose from, and a tap works while a word is being composed', async () => {
  const { world, self } = await openAndTick(['第一份'])
  await button('逐条转发').click()
  const rows = page.getByRole('button', { name: /./ })
  const names = () => rows.elements().map(({ textContent }) => textContent)
  await expect.poll(names).toContain(nameOf(world, recipient))
  const initialNames = names()
  world.chat.addUser({ userID: 'stranger', nickName: '路人', faceUrl: '', customInfo: {} })
  for (const from of [recipient, 'stranger']) world.chat.postText({ from, userID: self }, '在吗')
  await expect.poll(() => conversations.conversationList[0]!.showName).toBe('路人')
  const search = page.getByRole('searchbox')
  await search.fill('路')
  await expect.poll(names).not.toContain(nameOf(world, recipient))
  await search.clear()
  await expect.poll(names).toEqual([...initialNames, '路人'])

  await search.click()
  await compose('li')
  await page.getByRole('button', { name: nameOf(world, recipient) }).click()
  await expect.poll(() => messagesFor(world, recipient, self).at(-1)!.textElem?.text).toBe('第一份')
})

test('texts and files are forwarded in order', async () => {
  const tickedTexts = ['第一份', '第二份', '合同.pdf', '第三份']
  const { world, self } = await openAndTick(tickedTexts)
  await button('逐条转发').click()
  await page.getByRole('button', { name: nameOf(world, recipient) }).click()
  await expect.poll(shownToasts).toContain('已转发')
  const receivedTexts = messagesFor(world, recipient, self).map(({ textElem, fileElem }) => textElem?.text ?? fileElem?.fileName)
  expect(receivedTexts.slice(-4)).toEqual(tickedTexts)
})

test('the back key first ends selecting conversations, then selecting messages', async () => {
  await openAndTick(['第一份'])
  await button('逐条转发').click()
  await button('多选').click()
  navigator.back()
  await expect.element(page.getByRole('heading', { name: '选择一个会话' })).toBeVisible()
  navigator.back()
  await expect.element(page.getByRole('textbox', { name: '消息' })).toBeVisible()
  expect(page.getByRole('checkbox').query()).toBeNull()
  await expect.element(page.getByRole('heading')).toHaveFocus()
})

test('tapping “重新编辑” on a revoked message ends the selection of messages', async () => {
  const { world, self } = await openAndTick(['第一份', '第二份'])
  const firstMessage = messagesFor(world, 'c5003', self).find(({ textElem }) => textElem?.text === '第一份')!
  world.chat.as(self).revokeMessage(firstMessage.msgID)
  await button('重新编辑').click()
  const field = page.getByRole('textbox', { name: '消息' })
  await expect.element(field).toHaveTextContent('第一份')
  await expect.element(field).toHaveFocus()
  await button('发送').click()
  await expect.poll(() => messagesFor(world, 'c5003', self).at(-1)?.textElem?.text).toBe('第一份')
})
