import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerInstead, envelope, openApp, requests, stubPages } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { navigator, pop } from '../../../../core/pages/navigator'

const search = async (text: string) => {
  await page.getByPlaceholder('搜索').fill(text)
  await userEvent.keyboard('{Enter}')
}

test('finds groups by name and by messages, and loads further pages with the same text', async () => {
  const { people } = await openApp('/groupListSearch', { user: '何晓敏' })
  stubPages('/chatRecordSearch')
  await search('')

  const rows = Array.from({ length: 20 }, (_, index) => ({ id: index, toAccountId: `g${index}`, toNickName: `群${index}`, msgCount: 3 }))
  answerInstead({ path: '/appapi/chatHistory/allList', body: envelope({ rows, total: 21 }) })
  const serviceGroup = people.groups.find(({ kind }) => kind === 'service')!
  await search(serviceGroup.name)
  await expect.element(page.getByRole('button', { name: serviceGroup.name })).toBeVisible()
  await page.getByRole('tab', { name: '聊天记录' }).click()
  await page.getByPlaceholder('搜索').fill('别的')
  await page.getByText('群1', { exact: true }).click()
  expect(navigator.topPage).toMatchObject({
    name: '/chatRecordSearch',
    args: { text: serviceGroup.name, allGroupHistoryRows: { toAccountId: 'g1' } },
  })
  pop()
  const distantRow = page.getByText('群12')
  await expect.element(distantRow).toBeInTheDocument()
  distantRow.element().scrollIntoView()
  const listHistoryQueries = () => requests.filter(({ path }) => path === '/appapi/chatHistory/allList').map(({ query }) => query)
  await expect.poll(listHistoryQueries).toEqual(['1', '2'].map((pageNum) => ({ content: serviceGroup.name, pageSize: '20', pageNum })))
})

test('searches the messages of single chats', async () => {
  const { people } = await openApp('/groupListSearch', { user: '陈雨晴', args: { searched: 'people' } })
  stubPages('/chatRecordSearch')
  await search('律师函')
  await button(new RegExp(people.customers[0]!.name)).click()
  expect(navigator.topPage).toMatchObject({
    name: '/chatRecordSearch',
    args: { text: '律师函', allSingHistoryRows: { toAccountId: people.customers[0]!.imUserId } },
  })
})
