import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, requests, sentTo, shownToasts, waitUntilLoaded } from '../../../../../test/app'
import { button } from '../../../../../test/button'
import { groupChat, openChatPage } from '../../../../../test/chat'
import { clickAfter } from '../../../../../test/touch'
import { wait } from '../../../../platform/wait'
import { ConsultImUserEntity } from '../../../../records/chatMembers'
import { toMemberFacts } from './toMemberFacts'

const groupId = 'g2003'
const muteAllSwitch = page.getByRole('switch', { name: '全员禁言' })
const listReportedChanges = () =>
  requests.flatMap(({ method, path, body }) => (method === 'POST' && path.includes('/imChatGroup') ? [[path.split('/').at(-1), body]] : []))

const openMembers = (user?: string) => openChatPage('/consultGroupManage', () => ({ selectedConversation: groupChat(groupId) }), user)

test.each([
  [{ userType: '7', tagType: '5', mobile: '13800000004' }, '法务', '138****0004'],
  [{ userType: '7', tagType: '4', mobile: '021-5550' }, '销售', '021-****'],
  [{ userType: '7', mobile: '12' }, '同事', '12'],
  [{ userType: '1', isVip: true, tagType: '4', mobile: '138 1234 5678 9999' }, '会员', '138 **** 5678 9999'],
  [{}, '用户', ''],
])('member %j is shown as %s %s', (member, ruleName, mobile) => {
  expect(toMemberFacts(ConsultImUserEntity.create(member))).toMatchObject({ ruleName, mobile })
})

test('changes that the chat service has accepted are reported to the back end in order', async () => {
  const { world, self } = await openMembers()
  await button('群管理').click()
  await muteAllSwitch.click()
  await muteAllSwitch.click()
  await button('添加需要禁言的群成员').click()
  await page.getByRole('checkbox', { name: /周志强/ }).click()
  await button('完成').click()
  const muteAllBody = { groupImNo: groupId, userImNos: null, mutedWay: '1' }
  const expected: unknown[] = [
    ['muted', muteAllBody],
    ['cancelMuted', muteAllBody],
    ['muted', { groupImNo: groupId, userImNos: ['u1002'], mutedWay: null }],
  ]
  await expect.poll(listReportedChanges).toEqual(expected)

  await page
    .getByText(/周志强/)
    .last()
    .click({ button: 'right' })
  await page.getByRole('menuitem', { name: '删除' }).click()
  expected.push(['cancelMuted', { groupImNo: groupId, userImNos: ['u1002'], mutedWay: null }])
  await expect.poll(listReportedChanges).toEqual(expected)

  world.chat.as(self).transferGroupOwner(groupId, 'u1004')
  world.chat.as('u1004').setGroupMemberRole(groupId, self, 200)
  await muteAllSwitch.click()
  await expect.poll(shownToasts).toContain('没有操作权限')
  expect(listReportedChanges()).toEqual(expected)
})

test.each([
  ['林建国', 1, ['删除群成员', '转让群主', '解散群组']],
  ['何晓敏', 1, ['删除群成员']],
  ['周志强', 0, []],
])('%s sees %i phone numbers and has the tools %j', async (user, numbers, tools) => {
  await openMembers(user)
  await expect.element(button('清空消息')).toBeVisible()
  await waitUntilLoaded()
  await expect.poll(() => ['删除群成员', '转让群主', '解散群组'].filter((name) => button(name).query())).toEqual(tools)
  await button(/^群成员/).click()
  await expect.element(button(/苏文清/).last()).toBeVisible()
  await expect.poll(() => page.getByText('138****0004').elements()).toHaveLength(numbers)
})

test('the owner’s tools appear once the phone is back online', async () => {
  await openChatPage('/consultGroupManage', () => {
    answerInstead({ path: '/appapi/imChatGroupUser/getMemberList/', status: 400, times: 1 })
    return { selectedConversation: groupChat(groupId) }
  })
  await expect.poll(shownToasts).toHaveLength(1)
  expect(button('解散群组').query()).toBeNull()
  window.dispatchEvent(new Event('online'))
  await expect.element(button('解散群组')).toBeVisible()
})

test('the tools of an open management page appear once the members are loaded', async () => {
  let respond = () => {}
  await openChatPage('/consultGroupManage', () => {
    respond = answerLater({ path: '/appapi/imChatGroupUser/getMemberList/', times: 1 })
    return { selectedConversation: groupChat(groupId) }
  })
  await button('群管理').click()
  expect(muteAllSwitch.query()).toBeNull()
  await respond()
  await expect.element(muteAllSwitch).toBeVisible()
})

test('a new administrator can manage the group at once', async () => {
  const { world, self } = await openMembers('周志强')
  await expect.element(button('清空消息')).toBeVisible()
  world.chat.as('u1003').setGroupMemberRole(groupId, self, 300)
  await button('群管理').click()
  await expect.element(muteAllSwitch).toBeVisible()
})

test('a private chat can be started from the full list of members', async () => {
  await openMembers()
  await button(/^群成员/).click()
  await page.getByPlaceholder('搜索').fill('周志强')
  await button(/^周志强/)
    .last()
    .click()
  await expect.element(page.getByText('是否向周志强发起私聊')).toBeVisible()
})

const choose = async (tool: string, name: string, confirmLabel: string) => {
  await button(tool).click()
  await page.getByRole('checkbox', { name }).click()
  await button(confirmLabel).click()
}

test('the former owner can no longer manage the group', async () => {
  await openMembers()
  await choose('转让群主', '苏文清', '完成')
  await expect.element(button('退出群组')).toBeVisible()
  await expect.element(button('删除群成员')).not.toBeInTheDocument()
})

const changes: [string, string, () => Promise<void>][] = [
  [
    '修改群名称',
    'imChatGroup/updateName',
    async () => {
      await button('修改群名称').click()
      await page.getByRole('dialog').getByRole('button', { name: '修改群名称' }).click()
      // The new name is a part of the old one, so a search for it finds the group even if renaming has failed.
      await page.getByRole('textbox').fill('华东战区')
      await button('确定').click()
    },
  ],
  ['转让群主', 'imChatGroupUser/transferGroupOwner', () => choose('转让群主', '苏文清', '完成')],
  [
    '删除群成员',
    'imChatGroupUser/remove',
    async () => {
      await choose('删除群成员', '周志强', '确定')
      await button('移出').click()
    },
  ],
  [
    '全员禁言',
    'imChatGroupUser/muted',
    async () => {
      await button('群管理').click()
      await muteAllSwitch.click()
    },
  ],
  [
    '解散群组',
    `imChatGroup/dissolve/${groupId}`,
    async () => {
      await button('解散群组').click()
      await expect.element(button('确定')).toBeVisible()
      // The app ignores a tap before the user can have read the text.
      expect(clickAfter(250, button('确定').element())).toBe(false)
      await button('确定').click()
    },
  ],
]

test.each(changes)('%s reports no failure if only the response is lost', async (_, path, change) => {
  await openMembers()
  answerInstead({ path: `/appapi/${path}`, isLost: true })
  await change()
  await expect.poll(() => sentTo(`/appapi/${path}`)).toHaveLength(1)
  await wait(500) // time for a failure message to appear
  expect(shownToasts()).toEqual([])
})

test('shows a failure if the back end does not accept a change', async () => {
  await openMembers()
  const [[, path, change]] = changes as [(typeof changes)[0]]
  answerInstead({ path: `/appapi/${path}`, status: 502, body: '' })
  await change()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
})
