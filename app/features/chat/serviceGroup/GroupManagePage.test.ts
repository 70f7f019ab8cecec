import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, stubPages } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat } from '../../../../test/chat'
import { navigator, pop } from '../../../core/pages/navigator'

test('shows a group’s members by category, and its remark, which is updated after the user has changed it', async () => {
  const categories = [
    { categoryName: '客户', remark: '重点客户' },
    { remark: '别的', list: [{ userId: 'u1004', nickname: '苏文清' }] },
  ]
  const prepareMembers = () => answerInstead({ path: '/appapi/chatGroup/groupUser/g3001', body: envelope(categories) })
  await openApp('/groupManage', { args: { selectedConversation: groupChat('g3001') }, before: prepareMembers })
  stubPages('/customerDetails', '/groupRemark')
  await expect.element(page.getByText('客户', { exact: true })).toBeVisible()
  await button(/苏文清/).click()
  expect(navigator.topPage).toMatchObject({ name: '/customerDetails', args: { userID: 'u1004', groupID: 'g3001' } })
  pop()
  for (const [newRemark, expectedRemark] of [
    [undefined, '重点客户'],
    ['下周续约', '下周续约'],
  ] as const) {
    await button(/备注/).click()
    const args = { groupId: 'g3001', remark: '重点客户' }
    await expect.poll(() => navigator.topPage).toMatchObject({ name: '/groupRemark', args })
    pop(newRemark)
    await expect.element(button(/备注/)).toHaveTextContent(expectedRemark)
  }
})
