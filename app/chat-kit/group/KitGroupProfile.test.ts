import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Line } from '../../../stand-in/chat/testClients'
import { toldTexts } from '../../../test/app'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { pop } from '../../core/pages/navigator'
import { ChatCode, chat, failure, Role, setChatTransport } from '../../platform/chat'
import { groups } from '../models/groups'

const groupID = 'g7'
const member = (name: string) => page.getByRole('checkbox', { name })
/** On the page on top; those below it name people too. */
const shown = (name: string) => page.getByText(name, { exact: true }).last()

/** The page of a group that the user owns, whose other members are called 甲1, 甲2 and so on. */
async function openGroup(count: number) {
  let stored!: ReturnType<Awaited<ReturnType<typeof openChatPage>>['world']['chat']['createGroup']>
  let line!: Line
  const { world, self } = await openChatPage('/plainGroup', ({ chat }, own) => {
    line = new Line(chat)
    setChatTransport(line.transport)
    const others = Array.from({ length: count }, (_, index) => `m${index + 1}`)
    for (const [index, userID] of others.entries()) chat.addUser({ userID, nickName: `甲${index + 1}`, faceUrl: '', customInfo: {} })
    stored = chat.createGroup({ groupID, groupName: '咨询群', faceUrl: '', memberIDs: [own, ...others], groupType: 'Public' })
    return { groupID }
  })
  await expect.element(page.getByText('咨询群')).toBeVisible()
  return { service: world.chat, self, stored, line }
}

test('who is ticked stays so when the members are read again, but for who has gone; removing asks first and tells the app', async () => {
  const { service, self, stored } = await openGroup(4)
  await button('删除群成员').click()
  await member('甲1').click()
  await member('甲2').click()
  await member('甲3').click()
  service.removeFromGroup(groupID, self, ['m2'])
  await expect.element(member('甲2')).not.toBeInTheDocument()
  service.addToGroup(groupID, self, ['m2'])
  await expect.element(member('甲1')).toBeChecked()

  await button('确定').click()
  await expect.element(page.getByText('确定将这3名群成员移出群聊？')).toBeVisible()
  expect(stored.members.size).toBe(5)
  service.removeFromGroup(groupID, 'm3', ['m3']) // who leaves meanwhile keeps nobody else in
  await expect.element(member('甲3')).not.toBeInTheDocument()
  await button('移出').click()
  await expect.poll(toldTexts).toContain('已移出 [["m1","m2"]]')
  expect([...stored.members.keys()]).toEqual([self, 'm4'])
})

test('the next owner stays chosen through a search, and is only one', async () => {
  const { stored } = await openGroup(3)
  await button('转让群主').click()
  await member('甲3').click()
  await page.getByPlaceholder('搜索').fill('甲1')
  await expect.element(member('甲3')).not.toBeInTheDocument()
  await member('甲1').click()
  await page.getByPlaceholder('搜索').fill('')
  await expect.element(member('甲3')).toBeChecked()
  await expect.element(member('甲1')).not.toBeChecked()
  await button('完成').click()
  await expect.poll(toldTexts).toContain('新群主 ["m3"]')
  expect(stored.members.get('m3')!.role).toBe(Role.owner)
  await expect.element(page.getByText('群管理')).not.toBeInTheDocument()
})

test('a refused notice stays in its editor, and a refused name gives way to the earlier one', async () => {
  const { self, stored } = await openGroup(2)
  await button(/^群公告/).click()
  const editor = page.getByRole('textbox', { name: '群公告' })
  await expect.element(editor).toHaveValue('')
  await editor.fill('周五开会')
  stored.members.get(self)!.role = Role.member // the app has not heard of it yet
  await button('完成').click()
  await expect.poll(toldTexts).toContain('没有操作权限')
  await expect.element(editor).toHaveValue('周五开会')
  expect(groups.of(groupID).groupInfo!.notification).toBe('')

  const renaming = groups.of(groupID).setGroupName('新名')
  expect(groups.of(groupID).groupInfo!.groupName).toBe('新名')
  expect(await renaming).toBe(false)
  expect(groups.of(groupID).groupInfo!.groupName).toBe('咨询群')
})

test('a name that was looked at and left as it is does not undo what another leader has called the group', async () => {
  const { service, stored } = await openGroup(2)
  await button('修改群名称').click()
  await page.getByRole('dialog').getByRole('button', { name: '修改群名称' }).click()
  await expect.element(page.getByRole('textbox')).toHaveValue('咨询群')
  service.changeGroup(groupID, 'm1', { groupName: '合同群' })
  await button('确定').click()
  await expect.element(page.getByRole('textbox')).not.toBeInTheDocument()
  expect(stored.groupName).toBe('合同群')
})

test('a notice that was looked at and left as it is gives way to what another leader writes', async () => {
  const { service } = await openGroup(2)
  await button(/^群公告/).click()
  const editor = page.getByRole('textbox', { name: '群公告' })
  await editor.fill('周五开会')
  await editor.fill('')
  pop()
  service.changeGroup(groupID, 'm1', { notification: '改到周四' })
  await button(/改到周四/).click()
  await expect.element(editor).toHaveValue('改到周四')
})

test('a notice that another leader has written meanwhile is replaced only by who has seen it, also after a break of the line', async () => {
  const { service, stored, line } = await openGroup(2)
  await button(/^群公告/).click()
  const editor = page.getByRole('textbox', { name: '群公告' })
  await editor.fill('周五开会')
  line.cut()
  service.changeGroup(groupID, 'm1', { notification: '改到周四' })
  await button('完成').click()
  line.isDown = false
  chat.wake(true)
  const dialog = page.getByRole('dialog')
  const answer = async (name: string) => {
    await expect.element(dialog).toHaveTextContent('改到周四')
    expect(stored.notification).toBe('改到周四')
    await button(name).click()
  }
  await answer('取消')
  pop()
  await button(/改到周四/).click()
  await editor.fill('周五九点开会')
  await button('完成').click()
  await answer('替换')
  await expect.poll(() => stored.notification).toBe('周五九点开会')
})

test('mutes a member until the time is over, and tells the app', async () => {
  const { service, self, stored } = await openGroup(3)
  await button(/^群管理/).click()
  await button('添加需要禁言的群成员').click()
  await member('甲2').click()
  await button('完成').click()
  await expect.poll(toldTexts).toContain('已禁言 ["m2"]')
  expect(stored.members.get('m2')!.muteUntil).toBeGreaterThan(Date.now() / 1000 + 300_000_000)

  service.as(self).muteGroupMember(groupID, 'm1', 2)
  await expect.element(shown('甲1')).toBeVisible()
  await expect.element(shown('甲1')).not.toBeVisible()
  await expect.element(shown('甲2')).toBeVisible()
})

test('of several members one is not muted: the others are, and that one stays ticked to be tried again', async () => {
  const { stored } = await openGroup(3)
  await button(/^群管理/).click()
  await button('添加需要禁言的群成员').click()
  await member('甲1').click()
  await member('甲2').click()
  vi.spyOn(chat, 'muteGroupMember').mockResolvedValueOnce(failure(ChatCode.timeout, '请求超时'))
  await button('完成').click()
  await expect.element(member('甲2')).not.toBeInTheDocument()
  await expect.element(member('甲1')).toBeChecked()
  await button('完成').click()
  await expect.element(member('甲1')).not.toBeInTheDocument()
  expect([...stored.members.values()].filter(({ muteUntil }) => muteUntil).map(({ userID }) => userID)).toEqual(['m1', 'm2'])
})

test('loads thousands of members once, whoever asks, comes or goes meanwhile, and finds one by name', async () => {
  const { service } = await openGroup(2000)
  const group = groups.of(groupID)
  await Promise.all([group.loadMembers(), group.loadMembers()])
  expect(new Set(group.members.map(({ userID }) => userID)).size).toBe(2001)
  expect(group.members).toHaveLength(2001)
  await button(/^群成员/).click()
  await expect.element(shown('甲1')).toBeInViewport()
  await page.getByPlaceholder('搜索').fill('甲1999')
  await expect.element(page.getByText('甲1999')).toBeInViewport()
  const readAll = vi.spyOn(chat, 'getGroupMemberList')
  service.removeFromGroup(groupID, 'm1999', ['m1999'])
  await expect.poll(() => page.getByText('甲1999').query()).toBeNull()
  service.addToGroup(groupID, 'm1', ['m1999'])
  await expect.element(page.getByText('甲1999')).toBeInViewport()
  expect(readAll).not.toHaveBeenCalled()
})

test('a member is found by name also without a line', async () => {
  await openGroup(12)
  await button(/^群成员/).click()
  vi.spyOn(chat, 'searchGroupMembers').mockResolvedValueOnce(failure(ChatCode.disconnected, '网络连接已断开'))
  await page.getByPlaceholder('搜索').fill('甲11')
  await expect.element(shown('甲12')).not.toBeInTheDocument()
  await expect.element(shown('甲11')).toBeVisible()
})

test('what did not come without a line comes as soon as there is one', async () => {
  const offline = failure<never>(ChatCode.disconnected, '网络连接已断开')
  const lost = [vi.spyOn(chat, 'getGroupsInfo'), vi.spyOn(chat, 'getGroupMemberList')].map((call) => call.mockResolvedValue(offline))
  const opened = openGroup(1)
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  for (const call of lost) call.mockRestore()
  chat.wake(true)
  await opened
  await expect.element(button('甲1')).toBeVisible()
})

test('whoever looks at a group sees at once that it has been dismissed', async () => {
  const { service } = await openGroup(1)
  service.dismissGroup(groupID)
  await expect.element(page.getByText('群组不存在或已解散')).toBeVisible()
})
