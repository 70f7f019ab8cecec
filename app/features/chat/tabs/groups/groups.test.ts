import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, envelope, leavePagesEmpty, openApp, requests, sentTo } from '../../../../../test/app'
import { openChatPage } from '../../../../../test/chat'
import { navigator, pop, pushNamed } from '../../../../core/navigator'
import { toasts } from '../../../../core/toast'
import { chat } from '../../../../platform/chat'

const search = async (text: string) => {
  await page.getByPlaceholder('搜索').fill(text)
  await userEvent.keyboard('{Enter}')
}

test('lists all groups by kind, by the name that was searched for', async () => {
  const { people } = await openApp('/allGroupChat', { user: '何晓敏' })
  leavePagesEmpty('/chat', '/consultGroupChat')
  const [first, second] = people.groups
  await expect.element(page.getByText('服务群').nth(1)).toBeVisible()
  const name = second!.name.slice(0, 4)
  await search(name)
  await page.getByRole('tab', { name: '咨询群' }).click()
  await page.getByRole('button', { name: second!.name }).click()
  expect(navigator.topPage).toMatchObject({
    name: '/consultGroupChat',
    args: { selectedConversation: { conversationID: `group_${second!.groupId}`, groupID: second!.groupId, showName: second!.name } },
  })
  expect(page.getByRole('button', { name: first!.name }).query()).toBeNull()
  expect(sentTo('/appapi/consultGroup/myGroup')).toEqual([{ pageSize: 10, pageNum: 1, groupName: name }])

  pop()
  const records = [{ groupId: 'g9', groupName: '没有头像的群' }]
  answerInstead({ path: '/appapi/imChatGroup/myGroup', body: envelope({ records }) })
  await page.getByRole('tab', { name: '内部群' }).click()
  await page.getByText('没有头像的群').click()
  expect(navigator.topPage).toMatchObject({ name: '/consultGroupChat', args: { selectedConversation: { groupID: 'g9' } } })
})

test('a shared message goes to the chosen group once, and to another one when that fails', async () => {
  const { world, self } = await openChatPage('/searchCustomers', () => {}, '何晓敏')
  const [one, other] = world.people.groups.filter(({ kind }) => kind === 'service')
  const { data: created } = await chat.createText('一份文件')
  void pushNamed('/selectChat', { args: created })
  const group = ({ name }: { name: string }) => page.getByRole('button', { name })
  const textsIn = (groupID: string) =>
    world.chat.search(self, '一份文件').filter(({ conversationID }) => conversationID === `group_${groupID}`)

  await expect.element(group(one!)).toBeVisible()
  world.chat.dismissGroup(one!.groupId)
  await group(one!).click()
  await expect.poll(() => toasts.queue.map(({ text }) => text)).toContain('发送失败')
  expect(navigator.topPage!.name).toBe('/selectChat')
  await group(other!).click()
  await expect.poll(() => navigator.topPage!.name).toBe('/searchCustomers')
  expect(textsIn(other!.groupId)).toMatchObject([{ messages: [{}] }])
})

test('finds groups by name and by what was said, and asks for more by the same text', async () => {
  const { people } = await openApp('/groupListSearch', { user: '何晓敏' })
  leavePagesEmpty('/chatRecordSearch')
  await search('')
  expect(requests).toEqual([])

  const rows = Array.from({ length: 20 }, (_, index) => ({ id: index, toAccountId: `g${index}`, toNickName: `群${index}`, msgCount: 3 }))
  answerInstead({ path: '/appapi/chatHistory/allList', body: envelope({ rows, total: 21 }), times: 1 })
  const service = people.groups.find(({ kind }) => kind === 'service')!
  await search(service.name)
  await expect.element(page.getByRole('button', { name: service.name })).toBeVisible()
  await page.getByRole('tab', { name: '聊天记录' }).click()
  await page.getByPlaceholder('搜索').fill('别的')
  await page.getByText('群1', { exact: true }).click()
  expect(navigator.topPage).toMatchObject({
    name: '/chatRecordSearch',
    args: { text: service.name, allGroupHistoryRows: { toAccountId: 'g1' } },
  })
  pop()
  const far = page.getByText('群12')
  await expect.element(far).toBeInTheDocument()
  far.element().scrollIntoView()
  const asked = () => requests.filter(({ path }) => path === '/appapi/chatHistory/allList').map(({ query }) => query)
  await expect.poll(asked).toEqual(['1', '2'].map((pageNum) => ({ content: service.name, pageSize: '20', pageNum })))
})

test('searches single chats from the tab of those', async () => {
  const { people } = await openApp('/groupListSearch', { user: '陈雨晴', args: { searched: 'people' } })
  leavePagesEmpty('/chatRecordSearch')
  await search('律师函')
  await page.getByRole('button', { name: new RegExp(people.customers[0]!.name) }).click()
  expect(navigator.topPage).toMatchObject({
    name: '/chatRecordSearch',
    args: { text: '律师函', allSingHistoryRows: { toAccountId: people.customers[0]!.imUserId } },
  })
})
