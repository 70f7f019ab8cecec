import { expect, test } from 'vitest'
import { type Locator, page, userEvent } from 'vitest/browser'
import { TestConnection } from '../../../../../stand-in/chat/testClients'
import type { World } from '../../../../../stand-in/World'
import { answerInstead, envelope, openApp, sentTo, shownToasts, stubPages } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { openChatPage } from '../../../../../test/chat'
import { tap } from '../../../../../test/touch'
import { sendsWhenOnlineText } from '../../../../chat-kit/models/sending'
import { navigator, pop, pushNamed } from '../../../../core/pages/navigator'
import { chat, setChatTransport } from '../../../../platform/chat'
import { wait } from '../../../../platform/wait'

const search = async (text: string) => {
  await page.getByPlaceholder('搜索').fill(text)
  await userEvent.keyboard('{Enter}')
}

test('lists all groups by kind, filtered by name', async () => {
  const { people } = await openApp('/allGroupChat', { user: '何晓敏' })
  stubPages('/chat', '/consultGroupChat')
  const [firstGroup, secondGroup] = people.groups
  await expect.element(page.getByText('服务群').nth(1)).toBeVisible()
  const name = secondGroup!.name.slice(0, 4)
  await search(name)
  await page.getByRole('tab', { name: '咨询群' }).click()
  await page.getByRole('button', { name: secondGroup!.name }).click()
  expect(navigator.topPage).toMatchObject({
    name: '/consultGroupChat',
    args: {
      selectedConversation: { conversationID: `group_${secondGroup!.groupId}`, groupID: secondGroup!.groupId, showName: secondGroup!.name },
    },
  })
  expect(sentTo('/appapi/consultGroup/myGroup')).toEqual([{ pageSize: 10, pageNum: 1, groupName: name }])

  secondGroup!.name += '二组'
  pop()
  await expect.element(page.getByRole('button', { name: secondGroup!.name })).toBeVisible()
  expect(page.getByRole('button', { name: firstGroup!.name }).query()).toBeNull()

  const records = [{ groupId: 'g9', groupName: '没有头像的群' }]
  answerInstead({ path: '/appapi/imChatGroup/myGroup', body: envelope({ records }) })
  await page.getByRole('tab', { name: '内部群' }).click()
  await page.getByText('没有头像的群').click()
  expect(navigator.topPage).toMatchObject({ name: '/consultGroupChat', args: { selectedConversation: { groupID: 'g9' } } })
})

test('shared messages are sent once after confirmation, and can be sent to another group if that fails', async () => {
  const { world, self } = await openChatPage('/searchCustomers', () => {}, '何晓敏')
  const [deletedGroup, targetGroup] = world.people.groups.filter(({ kind }) => kind === 'service')
  const createdMessages = [await chat.createText('一份文件'), await chat.createText('又一份文件')].map(({ data }) => data)
  void pushNamed('/selectChat', { args: createdMessages })
  const groupButton = ({ name }: { name: string }) => page.getByRole('button', { name })
  const choose = async ({ name }: { name: string }, answer: string) => {
    await groupButton({ name }).click()
    await expect.element(page.getByRole('dialog', { name: `发送给${name}` })).toHaveTextContent('一份文件 又一份文件')
    if (answer === '取消') return button(answer).click()
    await wait(700) // like a screen reader, which clicks without a touch
    return (button(answer).element() as HTMLElement).click()
  }
  const findTexts = (groupID: string) =>
    world.chat.search(self, '一份文件').filter(({ conversationID }) => conversationID === `group_${groupID}`)

  await choose(deletedGroup!, '取消')
  world.chat.dismissGroup(deletedGroup!.groupId)
  await choose(deletedGroup!, '发送')
  await expect.poll(shownToasts).toContain('发送失败')
  expect(navigator.topPage!.name).toBe('/selectChat')
  await choose(targetGroup!, '发送')
  await expect.poll(() => navigator.topPage!.name).toBe('/searchCustomers')
  expect(findTexts(targetGroup!.groupId)).toMatchObject([{ messages: [{}, {}] }])
})

test('fast repeated taps on “发送” send nothing, and a message sent while offline is not reported as sent', async () => {
  let connection!: TestConnection
  const prepare = ({ chat }: World) => {
    connection = new TestConnection(chat)
    setChatTransport(connection.transport)
  }
  const { world, self } = await openChatPage('/searchCustomers', prepare, '何晓敏')
  const { groupId, name } = world.people.groups.find(({ kind }) => kind === 'service')!
  const { data } = await chat.createText('一份文件')
  void pushNamed('/selectChat', { args: data })
  let time = Date.now() - 5000 // a busy phone delivers the taps late
  const tapOn = async (locator: Locator, afterMs: number) => {
    await expect.element(locator).toBeVisible()
    const { left, top, width, height } = locator.element().getBoundingClientRect()
    time += afterMs
    await tap({ x: left + width / 2, y: top + height / 2 }, time)
  }
  await tapOn(page.getByRole('button', { name }), 0)
  const send = button('发送')
  const blockThread = () => {
    const endTime = performance.now() + 800
    while (performance.now() < endTime);
  }
  window.addEventListener('pointerup', blockThread, { once: true }) // delays the click of the tap
  for (let taps = 0; taps < 6; taps++) await tapOn(send, 370)
  await expect.poll(shownToasts).toContain('点击太快，请稍后再点“发送”')
  expect(world.chat.search(self, '一份文件')).toEqual([])
  connection.cut()
  await tapOn(send, 750)
  await expect.poll(shownToasts).toContain(sendsWhenOnlineText)
  connection.restore()
  chat.wake(false)
  await expect.poll(() => world.chat.search(self, '一份文件')).toMatchObject([{ conversationID: `group_${groupId}` }])
})
