import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { GroupUserListData } from '../../../records/chatMembers'

const path = '/appapi/agent/im/submitAppScore'
const lawyer = GroupUserListData.create({ userId: 'u1004', nickname: '苏文清', userType: '7', tagType: '2' })
const sendButton = button('提交')
const star = (label: string, name: string) => page.getByRole('radiogroup', { name: label }).getByRole('radio', { name })

test('sends a rating only if all fields are filled in', async () => {
  await openApp('/comment', { args: lawyer })
  await expect.element(page.getByRole('heading', { name: '评价律师' })).toBeVisible()
  await sendButton.click()
  await expect.poll(shownToasts).toContain('请填写服务感受')
  await page.getByRole('textbox').fill(' ')
  await star('服务态度', '3星').click()
  await star('服务态度', '1星').click()
  await star('专业程度', '5星').click()
  await sendButton.click()
  await expect.poll(shownToasts).toContain('请给响应速度评分')
  expect(sentTo(path)).toEqual([])

  await star('响应速度', '4星').click()
  void pushNamed('/complaint', { args: lawyer })
  navigator.back()
  await sendButton.click()
  await expect.poll(() => sentTo(path)).toEqual([{ faUserId: 'u1004', content: ' ', scoreFw: 20, scoreXy: 80, scoreZy: 100 }])
  await expect.poll(shownToasts).toContain('评价成功')
})

test('each member has a separate draft of the rating', async () => {
  await openApp('/', {})
  const openRating = (member: GroupUserListData) => void pushNamed('/comment', { args: member })
  openRating(lawyer)
  await page.getByRole('textbox').fill('很专业')
  navigator.back()
  openRating(GroupUserListData.create({ userId: 'u1005', userType: '3' }))
  await expect.element(page.getByRole('heading', { name: '评价', exact: true })).toBeVisible()
  await expect.element(page.getByRole('textbox')).toHaveValue('')
  navigator.back()
  openRating(lawyer)
  await expect.element(page.getByRole('textbox')).toHaveValue('很专业')
})
