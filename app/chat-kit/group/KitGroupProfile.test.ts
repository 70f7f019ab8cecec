import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { TestConnection } from '../../../stand-in/chat/testClients'
import { shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { pop } from '../../core/pages/navigator'
import { ChatCode, chat, failure, Role, setChatTransport } from '../../platform/chat'
import { groups } from '../models/groups'

const groupID = 'g7'
const memberCheckbox = (name: string) => page.getByRole('checkbox', { name })
/** Finds a name on the top page. The pages below may contain the same name. */
const textOnTopPage = (name: string) => page.getByText(name, { exact: true }).last()

/** Opens the page of a group that the user owns. Its other members are called 甲1, 甲2 and so on. */
async function openGroup(count: number) {
  let storedGroup!: ReturnType<Awaited<ReturnType<typeof openChatPage>>['world']['chat']['createGroup']>
  let connection!: TestConnection
  const { world, self } = await openChatPage('/plainGroup', ({ chat }, ownID) => {
    connection = new TestConnection(chat)
    setChatTransport(connection.transport)
    const otherIDs = Array.from({ length: count }, (_, index) => `m${index + 1}`)
    for (const [index, userID] of otherIDs.entries()) chat.addUser({ userID, nickName: `甲${index + 1}`, faceUrl: '', customInfo: {} })
    storedGroup = chat.createGroup({ groupID, groupName: '咨询群', faceUrl: '', memberIDs: [ownID, ...otherIDs], groupType: 'Public' })
    return { groupID }
  })
  await expect.element(page.getByText('咨询群')).toBeVisible()
  return { service: world.chat, self, stored: storedGroup, connection }
}

test('a selection of members survives a reload, and removing them asks for confirmation and notifies the app', async () => {
  const { service, self, stored } = await openGroup(4)
  await button('删除群成员').click()
  await memberCheckbox('甲1').click()
  await memberCheckbox('甲2').click()
  await memberCheckbox('甲3').click()
  service.removeFromGroup(groupID, self, ['m2'])
  await expect.element(memberCheckbox('甲2')).not.toBeInTheDocument()
  service.addToGroup(groupID, self, ['m2'])
  await expect.element(memberCheckbox('甲1')).toBeChecked()

  await button('确定').click()
  await expect.element(page.getByText('确定将这3名群成员移出群聊？')).toBeVisible()
  expect(stored.members.size).toBe(5)
  service.removeFromGroup(groupID, 'm3', ['m3']) // this member has left already, which must not keep the others from being removed
  await expect.element(memberCheckbox('甲3')).not.toBeInTheDocument()
  await button('移出').click()
  await expect.poll(shownToasts).toContain('已移出 [["m1","m2"]]')
  expect([...stored.members.keys()]).toEqual([self, 'm4'])
})

test('the selected new owner survives a search, and only one member can be selected', async () => {
  const { stored } = await openGroup(3)
  await button('转让群主').click()
  await memberCheckbox('甲3').click()
  await page.getByPlaceholder('搜索').fill('甲1')
  await expect.element(memberCheckbox('甲3')).not.toBeInTheDocument()
  await memberCheckbox('甲1').click()
  await page.getByPlaceholder('搜索').fill('')
  await expect.element(memberCheckbox('甲3')).toBeChecked()
  await expect.element(memberCheckbox('甲1')).not.toBeChecked()
  await button('完成').click()
  await expect.poll(shownToasts).toContain('新群主 ["m3"]')
  expect(stored.members.get('m3')!.role).toBe(Role.owner)
  await expect.element(page.getByText('群管理')).not.toBeInTheDocument()
})

test('a refused notice stays in the editor, and a refused name is reset', async () => {
  const { self, stored } = await openGroup(2)
  await button(/^群公告/).click()
  const editor = page.getByRole('textbox', { name: '群公告' })
  await expect.element(editor).toHaveValue('')
  await editor.fill('周五开会')
  stored.members.get(self)!.role = Role.member // the service has this change, but the app has not received it yet
  await button('完成').click()
  await expect.poll(shownToasts).toContain('没有操作权限')
  await expect.element(editor).toHaveValue('周五开会')
  expect(groups.of(groupID).groupInfo!.notification).toBe('')

  const renaming = groups.of(groupID).setGroupName('新名')
  expect(groups.of(groupID).groupInfo!.groupName).toBe('新名')
  expect(await renaming).toBe(false)
  expect(groups.of(groupID).groupInfo!.groupName).toBe('咨询群')
})

test('confirming an unchanged group name does not overwrite the new name that another administrator has set', async () => {
  const { service, stored } = await openGroup(2)
  await button('修改群名称').click()
  await page.getByRole('dialog').getByRole('button', { name: '修改群名称' }).click()
  await expect.element(page.getByRole('textbox')).toHaveValue('咨询群')
  service.changeGroup(groupID, 'm1', { groupName: '合同群' })
  await button('确定').click()
  await expect.element(page.getByRole('textbox')).not.toBeInTheDocument()
  expect(stored.groupName).toBe('合同群')
})

test('the editor shows the latest notice of another administrator if the user has changed nothing', async () => {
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

test('replacing a notice that another administrator has changed asks for confirmation, also after a lost connection', async () => {
  const { service, stored, connection } = await openGroup(2)
  await button(/^群公告/).click()
  const editor = page.getByRole('textbox', { name: '群公告' })
  await editor.fill('周五开会')
  connection.cut()
  service.changeGroup(groupID, 'm1', { notification: '改到周四' })
  await button('完成').click()
  connection.isDown = false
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

test('a muted member is listed until the mute ends, and the app is notified', async () => {
  const { service, self, stored } = await openGroup(3)
  await button(/^群管理/).click()
  await button('添加需要禁言的群成员').click()
  await memberCheckbox('甲2').click()
  await button('完成').click()
  await expect.poll(shownToasts).toContain('已禁言 ["m2"]')
  expect(stored.members.get('m2')!.muteUntil).toBeGreaterThan(Date.now() / 1000 + 300_000_000)

  service.as(self).muteGroupMember(groupID, 'm1', 2)
  await expect.element(textOnTopPage('甲1')).toBeVisible()
  await expect.element(textOnTopPage('甲1')).not.toBeVisible()
  await expect.element(textOnTopPage('甲2')).toBeVisible()
})

test("if one of several members can't be muted, only that member stays selected for another attempt", async () => {
  const { stored } = await openGroup(3)
  await button(/^群管理/).click()
  await button('添加需要禁言的群成员').click()
  await memberCheckbox('甲1').click()
  await memberCheckbox('甲2').click()
  vi.spyOn(chat, 'muteGroupMember').mockResolvedValueOnce(failure(ChatCode.timeout, '请求超时'))
  await button('完成').click()
  await expect.element(memberCheckbox('甲2')).not.toBeInTheDocument()
  await expect.element(memberCheckbox('甲1')).toBeChecked()
  await button('完成').click()
  await expect.element(memberCheckbox('甲1')).not.toBeInTheDocument()
  expect([...stored.members.values()].filter(({ muteUntil }) => muteUntil).map(({ userID }) => userID)).toEqual(['m1', 'm2'])
})

test('thousands of members are loaded without duplicates, and a single one can join or leave without a reload', async () => {
  const { service } = await openGroup(2000)
  const group = groups.of(groupID)
  await Promise.all([group.loadMembers(), group.loadMembers()])
  expect(new Set(group.members.map(({ userID }) => userID)).size).toBe(2001)
  expect(group.members).toHaveLength(2001)
  await button(/^群成员/).click()
  await expect.element(textOnTopPage('甲1')).toBeInViewport()
  await page.getByPlaceholder('搜索').fill('甲1999')
  await expect.element(page.getByText('甲1999')).toBeInViewport()
  const loadAllMembers = vi.spyOn(chat, 'getGroupMemberList')
  service.removeFromGroup(groupID, 'm1999', ['m1999'])
  await expect.poll(() => page.getByText('甲1999').query()).toBeNull()
  service.addToGroup(groupID, 'm1', ['m1999'])
  await expect.element(page.getByText('甲1999')).toBeInViewport()
  expect(loadAllMembers).not.toHaveBeenCalled()
})

test('members can be found by name offline', async () => {
  await openGroup(12)
  await button(/^群成员/).click()
  vi.spyOn(chat, 'searchGroupMembers').mockResolvedValueOnce(failure(ChatCode.disconnected, '网络连接已断开'))
  await page.getByPlaceholder('搜索').fill('甲11')
  await expect.element(textOnTopPage('甲12')).not.toBeInTheDocument()
  await expect.element(textOnTopPage('甲11')).toBeVisible()
})

test('a group that could not be loaded offline is loaded after reconnecting', async () => {
  const offlineResponse = failure<never>(ChatCode.disconnected, '网络连接已断开')
  const failingCalls = [vi.spyOn(chat, 'getGroupsInfo'), vi.spyOn(chat, 'getGroupMemberList')].map((call) =>
    call.mockResolvedValue(offlineResponse),
  )
  const opening = openGroup(1)
  await expect.element(page.getByText('获取失败，点击重试')).toBeVisible()
  for (const call of failingCalls) call.mockRestore()
  chat.wake(true)
  await opening
  await expect.element(button('甲1')).toBeVisible()
})

test('an open group page shows at once that the group was dismissed', async () => {
  const { service } = await openGroup(1)
  service.dismissGroup(groupID)
  await expect.element(page.getByText('群组不存在或已解散')).toBeVisible()
})
