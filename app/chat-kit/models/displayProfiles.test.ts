import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openChatPage } from '../../../test/chat'
import { pop, pushNamed } from '../../core/pages/navigator'
import { conversations } from './KitConversationViewModel'

const groupID = 'g2001' // 何晓敏 is a member
const memberID = 'u1005'
const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"><title>new</title></svg>'

test('a new name and picture show in the conversation list, on earlier messages and among the members', async () => {
  const { world } = await openChatPage(
    '/plainChat',
    ({ chat }) => {
      chat.postText({ from: memberID, groupID }, '早上好')
      return { groupID }
    },
    '陈雨晴',
  )
  const chatLog = page.getByRole('log')
  await expect.element(chatLog.getByRole('button', { name: '何晓敏' }).last()).toBeVisible()
  void pushNamed('/plainGroup', { args: { groupID } })
  await expect.element(page.getByText('何晓敏').last()).toBeVisible()

  const [user] = world.chat.as(memberID).getUsersInfo([memberID])
  world.chat.changeUser({ ...user!, nickName: '何小敏', faceUrl: picture })
  await expect.element(page.getByText('何小敏').last()).toBeVisible()
  await expect.poll(() => conversations.byID.get(`c2c_${memberID}`)).toMatchObject({ showName: '何小敏', faceUrl: picture })
  pop()
  await expect.element(chatLog.getByRole('button', { name: '何小敏' }).last()).toBeVisible()
  expect(chatLog.getByRole('button', { name: '何晓敏' }).query()).toBeNull()

  // A member's new `nameCard` arrives with their next message.
  world.chat.as(memberID).setGroupMemberInfo(groupID, memberID, '客服小何')
  world.chat.postText({ from: memberID, groupID }, '有事找我')
  await expect.element(chatLog.getByText('有事找我')).toBeVisible()
  await expect.poll(() => chatLog.getByRole('button', { name: '客服小何' }).elements().length).toBeGreaterThan(1)
  expect(chatLog.getByRole('button', { name: '何小敏' }).query()).toBeNull()
})
