import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { app } from '../../../platform/app'
import { chat, singleConversationID } from '../../../platform/chat'
import { clipboard } from '../../../platform/clipboard'

test('a long press opens a menu that fits on the screen, and does not scroll the history', async () => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.fill({ from: self, userID: 'c5003' }, 30)
    return { userID: 'c5003' }
  })
  await expect.element(page.getByText('第30条消息')).toBeInViewport()
  const drawnMessages = [...document.querySelectorAll('[role=log] *')].filter(
    (element) => !element.children.length && /^第\d+条消息$/.test(element.textContent),
  )
  for (const message of [drawnMessages.at(-1)!, drawnMessages.find((element) => element.getBoundingClientRect().top > 60)!]) {
    const { top } = message.getBoundingClientRect()
    longPress(message)
    const menu = page.getByRole('menu')
    await expect.element(menu).toBeInViewport({ ratio: 0.99 })
    expect(message.getBoundingClientRect().top).toBeCloseTo(top, 0)
    await page.elementLocator(menu.element().closest('[popover]')!).click({ position: { x: 30, y: 30 } })
    await expect.element(menu).not.toBeInTheDocument()
  }
  await expect.element(page.getByText('第30条消息')).toBeInViewport()
})

async function openMenu() {
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.postText({ from: 'c5003', userID: self }, '合同签好了')
    return { userID: 'c5003' }
  })
  const message = page.getByText('合同签好了')
  await expect.element(message).toBeVisible()
  longPress(message.element())
  await expect.element(page.getByRole('menu')).toBeVisible()
}

test('all actions for a message can be used by keyboard', async () => {
  vi.spyOn(clipboard, 'writeText').mockResolvedValue()
  await openChatPage('/plainChat', ({ chat }, self) => {
    chat.postText({ from: 'c5003', userID: self }, '合同签好了')
    return { userID: 'c5003' }
  })
  const message = page.getByText('合同签好了')
  await expect.element(message).toBeInViewport()
  await page.getByRole('textbox', { name: '消息' }).click()
  await userEvent.keyboard('{Shift>}{Tab}{Tab}{/Shift}')
  await userEvent.keyboard('{Tab}{ArrowRight}{ArrowRight}{ArrowRight}{Enter}')
  await expect.element(page.getByRole('menuitem', { name: '复制' })).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  const moreButton = page.getByRole('toolbar', { name: '消息操作' }).getByRole('button', { name: '更多' })
  await expect.element(moreButton).toHaveFocus()
  await userEvent.keyboard('{Enter}{Enter}')
  await expect.poll(shownToasts).toContain('已复制')
  await userEvent.keyboard('{Enter}')
  const deleteItem = page.getByRole('menuitem', { name: '删除' })
  await expect.element(deleteItem).toBeInViewport({ ratio: 0.99 })
  await userEvent.keyboard('{Tab}{Tab}{Tab}{Tab}{Tab}')
  await expect.element(deleteItem).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(message).not.toBeInTheDocument()
})

test('the back key closes an open menu, and after that works for the page again', async () => {
  const onBack = vi.fn(() => true)
  onTestFinished(app.onBack(onBack))
  document.body.click() // browsers let an app catch the back key only after a click
  await openMenu()
  history.back()
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
  expect(onBack).not.toHaveBeenCalled()
  history.back()
  await expect.poll(() => onBack).toHaveBeenCalledOnce()
})

test('rotating the phone closes an open menu, because the message has moved', async () => {
  onTestFinished(() => page.viewport(375, 812))
  await openMenu()
  await page.viewport(812, 375)
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument()
})

test('new reactions and messages do not move a message with an open menu, and closing the menu shows the newest message', async () => {
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.fill({ from: ownID, userID: 'c5003' }, 30)
    return { userID: 'c5003' }
  })
  const message = page.getByText('第29条消息')
  await expect.element(page.getByText('第30条消息')).toBeInViewport()
  const customer = world.chat.as('c5003')
  const { messageList } = customer.getHistoryMessageList({ userID: self, count: 9, direction: 'older', source: 'cloud' })
  for (const [index, text] of ['在吗', '在忙吗'].entries()) {
    const getTop = () => message.element().getBoundingClientRect().top
    const initialTop = getTop()
    longPress(message.element())
    await expect.element(page.getByRole('menu')).toBeVisible()
    customer.modifyMessage({ ...messageList[2 + index]!, cloudCustomData: '{"messageReaction":{"128077":["c5003"]}}' })
    await expect.element(page.getByRole('log').getByRole('img', { name: '👍' })).toHaveLength(index + 1)
    world.chat.postText({ from: 'c5003', userID: self }, text)
    await expect.element(page.getByText(text, { exact: true })).toBeInTheDocument()
    expect(getTop()).toBeCloseTo(initialTop, 0)
    await page.elementLocator(page.getByRole('menu').element().closest('[popover]')!).click({ position: { x: 30, y: 30 } })
    await expect.element(page.getByText(text, { exact: true })).toBeInViewport()
  }
})

test('a refused message shows and announces the reason, and arrives once when it is sent again', async () => {
  const { world, self } = await openChatPage('/plainChat', () => ({ userID: 'c5003' }))
  await page.getByRole('textbox').fill('刷单返利')
  await button('发送').click()
  await expect.element(page.getByRole('log').getByText('含敏感内容，请修改后再发')).toBeVisible()
  await expect.element(page.getByRole('status')).toHaveTextContent('含敏感内容，请修改后再发')

  world.chat.refusedWords.clear()
  await button('重发').click()
  await button('确定').click()
  await expect.element(page.getByText('未读')).toBeVisible()
  await expect.element(page.getByRole('status')).toHaveTextContent('')
  const { messageList } = world.chat.as('c5003').getHistoryMessageList({ userID: self, count: 20, direction: 'older', source: 'cloud' })
  expect(messageList.filter(({ textElem }) => textElem?.text === '刷单返利')).toHaveLength(1)
  expect(
    page
      .getByRole('log')
      .element()
      .textContent.match(/刷单返利/g),
  ).toHaveLength(1)
})

test('the chat shows that a message was revoked or got a reaction right after it was sent', async () => {
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.postText({ from: 'c5003', userID: ownID }, '在吗')
    return { userID: 'c5003' }
  })
  await expect.element(page.getByText('在吗')).toBeVisible()
  const customer = world.chat.as('c5003')
  const [, wrongMessage, rightMessage] = ['您好', '发错人了', '合同寄出了'].map((text) =>
    world.chat.postText({ from: 'c5003', userID: self }, text),
  )
  customer.revokeMessage(wrongMessage!.msgID)
  customer.modifyMessage({ ...rightMessage!, cloudCustomData: '{"messageReaction":{"128077":["c5003"]}}' })
  await expect.element(page.getByRole('log').getByRole('img', { name: '👍' })).toBeVisible()
  expect(page.getByText('发错人了').query()).toBeNull()
})

test('a read receipt marks neither newer messages nor those of other chats as read', async () => {
  const receipts = vi.fn()
  onTestFinished(chat.onMessages({ c2cReceipts: receipts }))
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    for (const userID of ['c5001', 'c5003']) for (const text of ['合同寄出了', '请查收']) chat.postText({ from: ownID, userID }, text)
    return { userID: 'c5003' }
  })
  const unreadMarks = page.getByText('未读')
  await expect.element(unreadMarks).toHaveLength(2)
  world.chat.as('c5001').markC2CRead(self)
  await expect.poll(() => receipts).toHaveBeenCalledOnce()
  await expect.element(unreadMarks).toHaveLength(2)
  const customer = world.chat.as('c5003')
  customer.markC2CRead(self, Number(customer.getConversation(singleConversationID(self)).lastMessage!.seq) - 1)
  await expect.element(unreadMarks).toHaveLength(1)
  customer.markC2CRead(self)
  await expect.element(unreadMarks).toHaveLength(0)

  // After a delay of the connection, messages and read receipts arrive together.
  const write = (text: string) => world.chat.postText({ from: self, userID: 'c5003' }, text)
  for (const text of ['收到了吗', '请回复']) write(text)
  customer.markC2CRead(self)
  await expect.element(page.getByText('请回复')).toBeVisible()
  await expect.element(unreadMarks).toHaveLength(0)

  write('还有一份')
  await chat.deleteMessages([write('写错了').msgID])
  await expect.element(unreadMarks).toHaveLength(1)
  customer.markC2CRead(self)
  await expect.element(unreadMarks).toHaveLength(0)
})
