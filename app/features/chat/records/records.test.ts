import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { World } from '../../../../stand-in/World'
import { answerInstead, envelope, exampleFile, openApp, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat } from '../../../../test/chat'

const historyPath = '/appapi/chatHistory/list'
const groupID = 'g2003'
const searchArguments = { allGroupHistoryRows: { toAccountId: groupID }, text: '' }

test('further pages use the filter of the first page, even if the user has changed it since', async () => {
  const fillGroup = ({ chat }: World) => chat.fill({ from: 'u1003', groupID }, 60)
  await openApp('/chatRecordSearch', { args: { ...searchArguments, text: '消息' }, before: fillGroup })
  const rows = page.getByRole('article')
  await expect.element(rows.first()).toBeVisible()
  await page.getByPlaceholder('搜索聊天记录').fill('别的')
  rows.last().element().scrollIntoView()
  await expect.poll(() => sentTo(historyPath).length).toBe(2)
  const [firstRequest, secondRequest] = sentTo(historyPath)
  expect(firstRequest).toMatchObject({ groupId: groupID, content: '消息', msgTypes: null, pageNum: 1, pageSize: 20 })
  expect(firstRequest.startTime).toMatch(/^\d{4}-\d\d-01$/)
  expect(secondRequest).toEqual({ ...firstRequest, pageNum: 2 })
})

test('a chosen message type and range of months apply from the next search on, even if the range is a single month', async () => {
  await openApp('/chatRecordSearch', { args: searchArguments })
  await button('筛选').click()
  await button('图片与视频').click()
  await button(/开始月份/).click()
  const today = new Date()
  for (const [unit, index] of Object.entries({ 年: today.getFullYear() - 1990, 月: today.getMonth() }))
    page.getByRole('spinbutton', { name: unit }).element().scrollTop = index * 50
  await expect.element(page.getByRole('spinbutton', { name: '月' })).toHaveAttribute('aria-valuetext', `${today.getMonth() + 1}月`)
  await button('确认').click() // begins the range with the current month, which also ends it
  await page.getByRole('dialog', { name: '筛选' }).getByRole('button', { name: '搜索' }).click()
  await expect.poll(() => sentTo(historyPath).length).toBe(2)
  const { startTime, endTime, msgTypes } = sentTo(historyPath)[1]
  expect(startTime.slice(0, 7)).toBe(endTime.slice(0, 7))
  expect(msgTypes).toEqual(['TIMImageElem', 'TIMVideoFileElem'])
})

test('the selection is cleared after a successful save, and when its rows disappear', async () => {
  await openApp('/chatRecordSearch', { args: searchArguments })
  const checkboxes = page.getByRole('checkbox')
  const saveButton = button('存入证据库')
  await checkboxes.nth(1).click()
  await checkboxes.nth(0).click()
  await saveButton.click()
  await page.getByPlaceholder('请输入', { exact: true }).fill('会议记录')
  refuseOnce('/appapi/evidence/base/addEvidence', '服务繁忙')
  await button('保存').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  await button('保存').click()
  await expect.element(saveButton).not.toBeInTheDocument()
  const [, { evidences }] = sentTo('/appapi/evidence/base/addEvidence')
  expect(evidences).toHaveLength(2)
  expect(evidences[0].msgSendTime).toBeLessThan(evidences[1].msgSendTime)

  await checkboxes.nth(0).click()
  await expect.element(saveButton).toBeVisible()
  await page.getByPlaceholder('搜索聊天记录').fill('没有人说过')
  await button('搜索').click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  await expect.element(saveButton).not.toBeInTheDocument()
})

test('without a chat, the search page opens and shows that loading has failed', async () => {
  await openApp('/chatRecordSearch')
  await expect.element(page.getByPlaceholder('搜索聊天记录')).toBeVisible()
  await expect.element(button('获取失败，点击重试')).toBeVisible()
})

test('a single chat can be searched even if the search result names only one of the two users', async () => {
  const args = { allSingHistoryRows: { toAccountId: null, fromAccountId: 'c5003' }, text: '合同' }
  await openApp('/chatRecordSearch', { args })
  await expect.element(page.getByRole('article').first()).toBeVisible()
  const { query } = requests.find(({ path }) => path === '/appapi/private/chat/list')!
  expect(query).toMatchObject({ toAccountId: 'c5003', userId: 'c5003', content: '合同', pageNum: '1', pageSize: '20' })
})

test('a tap opens the right picture, even if pictures of its month are not next to each other', async () => {
  const picture = (id: number, month: string) => {
    const resource = `${exampleFile('宣传海报.svg')}?${id}`
    return { id, year: '2026', month, msgType: 'TIMImageElem', resource }
  }
  const body = envelope({ total: 3, records: [picture(1, '06'), picture(2, '05'), picture(3, '06')] })
  await openApp('/chatRecordBrowser', { args: groupChat(groupID), before: () => answerInstead({ path: historyPath, body }) })
  await expect.element(page.getByRole('heading', { name: '2026-05' })).toBeVisible()
  await button('查看图片').nth(1).click()
  await expect.element(page.getByRole('dialog', { name: '预览' })).toHaveTextContent('2/3')
  await expect.poll(() => document.querySelector('[role=dialog] img[src$="?3"]')).not.toBeNull()
})
