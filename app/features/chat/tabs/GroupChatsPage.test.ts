import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { requests, sentTo, shownToasts, stubPages } from '../../../../test/app'
import { bottomTab, button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { StorageManager } from '../../../core/account/StorageManager'
import { ImTabRefresh } from '../../../core/events'
import { navigator, pop } from '../../../core/pages/navigator'
import { chat, failure } from '../../../platform/chat'
import { type GroupTab, groupTabs, isOnTab } from './groupTabs'

const row = (name: string) => button(new RegExp(name))
const tab = (name: string) => page.getByRole('tab', { name })

async function openTab(name: string, prepare: Parameters<typeof openChatPage>[1] = () => {}) {
  const opened = await openChatPage('/', prepare, '陈雨晴')
  stubPages('/chat', '/consultGroupChat')
  await bottomTab(name).click()
  return opened
}

test.each<[string, GroupTab[]]>([
  ['https://p.test/a.png?vipType=1', ['服务中']],
  ['https://p.test/a.png?vipType=0', ['已过期']],
  ['https://p.test/a.png?t=1&vipType=0', ['咨询']],
  ['https://p.test/a.png?t=2', ['内部群']],
  ['https://p.test/a.png?vipType=1&d=1', []],
  ['', groupTabs],
])('the picture URL "%s", which encodes the kind of a group, puts the group on the tabs %j', (faceUrl, expected) => {
  const group = { faceUrl, groupID: 'g1' }
  expect(groupTabs.filter((tabName) => isOnTab(group, tabName, new Set(['g2'])))).toEqual(expected)
  expect(isOnTab(group, '待办', new Set(['g1']))).toBe(!faceUrl.includes('d=1'))
})

test('each tab shows its own conversations and opens them on the right page', async () => {
  const { world, self } = await openTab('我的群聊')
  const ownGroups = world.people.groups.filter(({ memberIds }) => memberIds.includes(self))
  const [serviceGroup, expiredGroup, consultationGroup] = (['service', 'expired', 'consultation'] as const).map(
    (kind) => ownGroups.find((group) => group.kind === kind)!,
  )
  world.chat.postText({ from: serviceGroup!.memberIds[0]!, groupID: serviceGroup!.groupId }, '新的进度')
  await expect.element(row(serviceGroup!.name)).toHaveTextContent('新的进度')
  expect(row(expiredGroup!.name).query()).toBeNull()
  await row(serviceGroup!.name).click()
  expect(navigator.topPage).toMatchObject({ name: '/chat', args: { selectedConversation: { groupID: serviceGroup!.groupId } } })
  await expect
    .poll(() => sentTo('/appapi/groupMsg/addUnreadRecord'))
    .toMatchObject([{ conversationId: `GROUP${serviceGroup!.groupId}`, conversationType: 'Group', platform: 2 }])
  pop()

  await tab('咨询').click()
  await row(consultationGroup!.name).click()
  expect(navigator.topPage!.name).toBe('/consultGroupChat')
  pop()
  await bottomTab('单聊').click()
  await expect.element(row('王伟')).toBeVisible()
  expect(page.getByText('系统通知').query()).toBeNull()
  await bottomTab('我的群聊').click()
  await expect.element(tab('咨询')).toHaveAttribute('aria-selected', 'true')
  expect(sentTo('/appapi/groupMsg/addUnreadRecord')).toHaveLength(1)
})

test('a tab also shows groups from far down the conversation list, and a new group appears at once', async () => {
  const { world, self } = await openTab('我的群聊', (world, self) => {
    for (const group of world.people.groups) if (group.kind !== 'service') world.chat.dismissGroup(group.groupId)
    const groupOptions = { groupType: 'Work', memberIDs: [self] }
    world.chat.createGroup({ ...groupOptions, groupID: 'old', groupName: '旧咨询群', faceUrl: 'https://p.test/?t=1' })
    world.chat.postText({ from: self, groupID: 'old' }, '很久以前')
    for (let index = 0; index < 100; index++) {
      const faceUrl = index === 99 ? 'https://p.test/?t=1' : 'https://p.test/'
      world.chat.createGroup({ ...groupOptions, groupID: `n${index}`, groupName: `群${index}`, faceUrl })
      world.chat.postText({ from: self, groupID: `n${index}` }, '你好')
    }
  })
  await tab('咨询').click()
  await expect.element(row('群99')).toBeVisible()
  await expect.element(row('旧咨询群')).toBeVisible()

  ImTabRefresh.fire('refresh')
  await expect.element(tab('内部群')).toHaveAttribute('aria-selected', 'true')
  world.chat.createGroup({ groupID: 'new', groupName: '新内部群', faceUrl: 'https://p.test/?t=2', groupType: 'Work', memberIDs: [self] })
  world.chat.postText({ from: self, groupID: 'new' }, '大家好')
  await expect.element(row('新内部群')).toBeVisible()
})

test('a user without a chat account sees a notice, and a tap on it requests the account again', async () => {
  await openTab('我的群聊')
  await StorageManager.updateUser({ imUserId: null, imUserSig: null })
  await button('尚未开通聊天账号，点击重试').click()
  await expect.element(page.getByText(/所有群聊”搜索/)).toBeVisible()
  await expect.element(button('尚未开通聊天账号，点击重试')).not.toBeInTheDocument()
})

test('conversations are marked read only if the chat service confirms it', async () => {
  await openTab('单聊')
  const markRead = button('一键已读').last()
  await expect.element(row('王伟')).toHaveTextContent('2')
  StorageManager.imUnReadCount = 5
  vi.spyOn(chat, 'markAllRead').mockResolvedValueOnce(failure(-1, '网络连接已断开'))
  await markRead.click()
  await expect.poll(shownToasts).toEqual(['网络连接已断开'])
  expect(StorageManager.imUnReadCount).toBe(5)

  await markRead.click()
  await expect.poll(shownToasts).toContain('操作成功')
  expect(StorageManager.imUnReadCount).toBe(0)
  await expect.element(button(/^2 ?王伟/)).not.toBeInTheDocument()
})

test('a group is added to the to-do list only once, and can be removed', async () => {
  const path = '/appapi/chatGroup/updateBacklog'
  const { world, self } = await openTab('我的群聊')
  const { groupId, name, memberIds } = world.people.groups.find((group) => group.kind === 'service' && group.memberIds.includes(self))!
  world.chat.postText({ from: memberIds[0]!, groupID: groupId }, '新的进度') // moves the group to the top
  const listBacklogRequests = () => requests.filter((request) => request.path.endsWith('backlogList'))
  const tapAction = async (label: string) => {
    const action = page.getByText(label, { exact: true }).first()
    await expect.element(action).toBeInTheDocument()
    ;(action.element() as HTMLElement).click()
  }
  await expect.element(row(name)).toBeVisible()
  await tab('待办').click()
  await expect.element(row(name)).not.toBeInTheDocument()
  await tab('服务中').click()
  await tapAction('加入待办')
  await expect.poll(() => listBacklogRequests().length).toBe(3)
  await tapAction('加入待办')
  await expect.poll(shownToasts).toContain('加入成功')
  expect(sentTo(path)).toHaveLength(1)

  await tab('待办').click()
  await expect.element(row(name)).toBeVisible()
  await expect.poll(() => page.getByText('取消待办', { exact: true }).elements().length).toBe(3)
  ;(page.getByText('取消待办', { exact: true }).first().element() as HTMLElement).click()
  await expect.element(row(name)).not.toBeInTheDocument()
})

test('a group shows the number of its pending applications', async () => {
  const { world } = await openChatPage('/', () => {}, '何晓敏')
  await bottomTab('我的群聊').click()
  await tab('咨询').click()
  const group = world.people.groups[0]!
  await expect.element(row(group.name)).toBeVisible()
  world.chat.applyToJoin(group.groupId, 'c5009')
  await expect.element(row(group.name)).toHaveTextContent('1条申请入群')
})
