import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { groupPicture } from '../../../../stand-in/chat/seed/accounts'
import type { Group } from '../../../../stand-in/people'
import type { World } from '../../../../stand-in/World'
import { requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat, openChatPage } from '../../../../test/chat'
import { clickAfter } from '../../../../test/touch'
import { navigator } from '../../../core/pages/navigator'

const applicationsBar = button(/条入群申请/)
const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })
const decisionButton = (name: string, decision: '同意' | '拒绝') => row(name).getByRole('button', { name: decision })
const decide = (name: string, decision: '同意' | '拒绝') => decisionButton(name, decision).click()

/** Opens a group that the user and `u1004` can manage, and that 王一, 王二 and 王三 have applied to join. */
const openGroup = (kind: Group['kind'] = 'internal') =>
  openChatPage('/consultGroupChat', ({ chat }, self) => {
    const faceUrl = groupPicture('审核群', kind)
    chat.createGroup({ groupID: 'g1', groupName: '审核群', faceUrl, memberIDs: [self, 'u1004'], groupType: 'Public' })
    chat.as(self).setGroupMemberRole('g1', 'u1004', 300)
    for (const [index, nickName] of ['王一', '王二', '王三'].entries()) {
      chat.addUser({ userID: `w${index + 1}`, nickName, faceUrl: '', customInfo: { UserType: '7', TagType: '4' } })
      chat.applyToJoin('g1', `w${index + 1}`)
    }
    return { selectedConversation: groupChat('g1', { faceUrl }) }
  })

const refuseAsColleague = ({ chat }: World, userID: string) => {
  const colleague = chat.as('u1004')
  colleague.refuseGroupApplication(colleague.getGroupApplicationList()!.find(({ toUser }) => toUser === userID)!)
}

test('the first decision on an application is final, even if a colleague makes it', async () => {
  const { world } = await openGroup()
  const members = () =>
    world.chat
      .as('u1004')
      .getGroupMemberList('g1', 'all', '0')
      .members.map(({ userID }) => userID)
  await expect.element(applicationsBar).toHaveTextContent('3条入群申请点击处理')
  await applicationsBar.click()
  await expect.element(decisionButton('王一', '同意')).toBeVisible()
  // The app ignores a tap before the user can have read the text.
  expect(clickAfter(250, decisionButton('王一', '同意').element())).toBe(false)
  await decide('王一', '同意')
  await expect.element(applicationsBar).toHaveTextContent('2条')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(members()).toContain('w1')

  refuseAsColleague(world, 'w2')
  vi.useFakeTimers({ toFake: ['setTimeout'] }) // stops the polling, so that the list loads only when it opens
  await applicationsBar.click()
  vi.useRealTimers()
  await expect.element(row('王二')).toHaveAttribute('inert') // the row stays, so that the others don't move under the finger
  refuseAsColleague(world, 'w3')
  await decide('王三', '同意')
  await expect.poll(shownToasts).toContain('操作失败 该申请已被处理')
  await expect.element(applicationsBar).not.toBeInTheDocument()
  expect(members()).toHaveLength(3)
  expect(sentTo('/appapi/imChatGroupUser/consentAdd')).toEqual([{ groupImNo: 'g1', userImNos: ['w1'] }])
})

test('applications disappear when their group is dissolved', async () => {
  const { world, self } = await openGroup()
  await expect.element(applicationsBar).toBeVisible()
  world.chat.as(self).dismissGroup('g1')
  await expect.element(applicationsBar).not.toBeInTheDocument()
})

test.each<[Group['kind'], number]>([
  ['internal', 1],
  ['consultation', 0],
])('a group of the kind %s shows the button 群成员 %i times', async (kind, count) => {
  await openGroup(kind)
  await expect.element(applicationsBar).toBeVisible()
  expect(button('群成员').elements()).toHaveLength(count)
})

test('tapping an avatar starts a private chat, except between two salespeople', async () => {
  const { world, self } = await openGroup()
  world.chat.addToGroup('g1', 'w1', ['w1'])
  world.chat.postText({ from: 'w1', groupID: 'g1' }, '大家好')
  world.chat.postText({ from: 'u1004', groupID: 'g1' }, '欢迎')
  const user = { userID: self, nickName: '林建国', faceUrl: '', customInfo: { UserType: '1', TagType: '4' } }
  world.chat.changeUser(user)
  await button('王一').click()
  await button('苏文清').click()
  await button('确定').click()
  expect(navigator.topPage).toMatchObject({
    name: '/chat',
    args: { selectedConversation: { conversationID: 'c2c_u1004', showName: '苏文清' } },
  })
  const chatRequests = requests.filter(({ path }) => path === '/appapi/private/chat/getPrivateChatMessage')
  expect(chatRequests.map(({ query }) => query.userId)).toEqual(['u1004'])
})
