import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { GroupUserListData } from '../../../records/chatMembers'

const path = '/appapi/agent/im/submitComplain'

test('sends a complaint, and keeps its text if sending fails', async () => {
  const args = GroupUserListData.create({ userId: 'u1004', userType: '7', tagType: '2' })
  await openApp('/complaint', { args, before: () => refuseOnce(path, '服务繁忙') })
  await expect.element(page.getByRole('heading', { name: '投诉律师' })).toBeVisible()
  const textField = page.getByPlaceholder('请描述您遇到的问题')
  await textField.fill('三天没有回复')
  const sendButton = button('提交')
  await sendButton.click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  await expect.element(textField).toHaveValue('三天没有回复')
  await sendButton.click()
  await expect.poll(shownToasts).toContain('投诉成功')
  expect(sentTo(path)).toEqual(Array(2).fill({ sid: 'u1004', content: '三天没有回复', groupId: 'u1004' }))
})

test.each([
  [{ userType: '7', tagType: '9' }, null],
  [{ userType: '1', tagType: '2' }, '投诉'],
])('the title for %j is %s', async (member, title) => {
  await openApp('/complaint', { args: GroupUserListData.create(member) })
  await expect.element(page.getByText('问题描述')).toBeVisible()
  const heading = page.getByRole('heading', { level: 1 })
  if (title) await expect.element(heading).toHaveTextContent(title)
  else await expect.element(heading).not.toBeInTheDocument()
})
