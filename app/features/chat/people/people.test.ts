import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { World } from '../../../../stand-in/World'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { compose } from '../../../../test/compose'
import { navigator, pushNamed } from '../../../core/pages/navigator'

const createPath = '/appapi/imChatGroup/createGroup'
/**
 * One locator serves the form and the page for choosing members: it is looked up anew at each use
 * and takes the last match.
 */
const confirmButton = button('确定').last()
const searchField = page.getByPlaceholder('搜索')
const personCheckbox = (name: string) => page.getByRole('checkbox', { name })
const expectToast = (text: string) => expect.poll(shownToasts).toContain(text)

/** Creates a group, but the response is lost. Meanwhile, the user gets groups with these names. */
async function createWithLostResponse({ people, chat }: World, self: string, ...names: string[]) {
  // The 502 with an empty body is held back until respond is called, and applies to one request
  // only.
  const respond = answerLater({ path: createPath, status: 502, body: '', times: 1 })
  await confirmButton.click()
  // The request must be out before the groups are added. createGroup has then already noted the
  // ids that existed, so the added groups count as new. Added earlier, they would be taken for old
  // ones.
  await expect.poll(() => sentTo(createPath)).toHaveLength(1)
  for (const name of names) {
    // Both sides need the group: one holds the back end's groups, the other the chat service's
    // members. The name serves as the id, and the user is the only member at first.
    people.groups.push({ groupId: name, name, kind: 'internal', createTime: '', memberIds: [self] })
    chat.createGroup({ groupID: name, groupName: name, faceUrl: '', memberIDs: [self] })
  }
  // Now the response fails, and createGroup searches for the name a second time.
  await respond()
}

test('a group is created once with all chosen members, even if the response is lost', async () => {
  const { world, self } = await openChatPage('/addChat', () => undefined)
  const toggle = (name: string) => page.getByRole('switch', { name, exact: true }).click()
  await page.getByPlaceholder('请输入群名称').fill('展会筹备')
  // The group type is still empty, so the form refuses and the page for choosing members does not
  // open.
  await confirmButton.click()
  await expectToast('请选择群类型')
  await expect.element(page.getByPlaceholder('请选择群类型')).toBeInvalid()
  await page.getByPlaceholder('请选择群类型').click()
  await button('确认').click()
  // The first tap does nothing, because approval needs invitations to be allowed. Later both are
  // switched on, and switching invitations off resets their approval. The result is 0 and 0 for
  // invitations, 1 and 1 for applications.
  for (const name of ['邀请入群需要审批', '支持申请入群', '申请入群需要审批', '支持邀请入群', '邀请入群需要审批', '支持邀请入群'])
    await toggle(name)

  await confirmButton.click()
  await searchField.fill('苏文清')
  await button('搜索').click()
  await personCheckbox('苏文清').click()
  // Going back to the form must not lose the person just chosen, since the controller of the form
  // keeps the selection.
  navigator.back()
  await confirmButton.click()
  await page.getByRole('tab', { name: '组织架构' }).click()
  await button('总经办').click()
  await searchField.clear()
  await compose('chen')
  await personCheckbox('林建国').click() // a tap works while the input method is composing
  await expect.element(personCheckbox('林建国')).toBeChecked()
  // Unticked again, so this person must be missing from the member list that is sent.
  await personCheckbox('林建国').click()
  await compose('陈雨') // the search does not wait until the input method has finished
  await expect.element(personCheckbox('林建国')).not.toBeInTheDocument()
  await personCheckbox('陈雨晴').click()
  // An empty search brings back the department opened before, which the person found by searching
  // does not belong to.
  await searchField.fill('')
  await expect.element(personCheckbox('林建国')).toBeVisible()
  await expect.element(personCheckbox('陈雨晴')).not.toBeInTheDocument()

  // The first name only contains the wanted one. It is there to show that a similar new group is
  // not mistaken for the created one.
  await createWithLostResponse(world, self, '展会筹备二期', '展会筹备')
  await expectToast('操作成功')
  await expect.poll(() => navigator.routes).toHaveLength(0)
  // The user and the two chosen people. The group was added with the user alone, so the others can
  // only have come from the invitation that follows a lost response.
  expect(world.chat.as(self).getGroupMemberList('展会筹备', 'all', '0').members).toHaveLength(3)
  const settings = { isAVChatRoom: 0, groupType: '1', groupName: '展会筹备', canInvite: 0, isInviteAudit: 0, canApply: 1, isApplyAudit: 1 }
  const [lawyer, seller] = ['苏文清', '陈雨晴'].map((name) => world.people.users.find(({ nickname }) => nickname === name)!)
  const memberList = [lawyer, seller].map((user) => ({ userImNo: user!.imUserId, nickname: user!.nickname }))
  // Exactly one request was sent. isCheckWanderMsg is 1 without a tap because that switch starts
  // on, and the members are in the order they were chosen.
  expect(sentTo(createPath)).toEqual([{ ...settings, isCheckWanderMsg: 1, memberList }])
})

// The page for choosing members is opened without a form here, so no name was typed. The group is
// still found, under the name given below.
test('a group without a name is created once, even if the response is lost', async () => {
  const { world, self } = await openChatPage('/selectPerson', () => undefined)
  await searchField.fill('苏文清')
  await button('搜索').click()
  await personCheckbox('苏文清').click()
  await createWithLostResponse(world, self, '陈雨晴的群聊')
  await expectToast('操作成功')
})

test('keeps the form until the group is created', async () => {
  await openApp('/searchCustomers')
  void pushNamed('/addChat')
  await page.getByPlaceholder('请输入群名称').fill('直播预告')
  await page.getByRole('switch', { name: '直播群' }).click()
  await page.getByPlaceholder('请选择群类型').click()
  await button('确认').click()
  // A refusal is an answer, unlike a lost response: its message is shown and the form is kept.
  refuseOnce(createPath, '群聊数量已达上限')
  await confirmButton.click()
  await expectToast('群聊数量已达上限')
  navigator.back()

  void pushNamed('/addChat')
  await expect.element(page.getByPlaceholder('请输入群名称')).toHaveValue('直播预告')
  await confirmButton.click()
  await expectToast('创建成功')
  // The second request, after the refused one. A live broadcast is created straight from the form,
  // so it has no members, and the hidden switches are left out.
  expect(sentTo(createPath)[1]).toEqual({ isAVChatRoom: 1, groupType: '1', groupName: '直播预告' })
  // The draft is discarded once the page of a created group is gone, so the form starts empty.
  void pushNamed('/addChat')
  await expect.element(page.getByPlaceholder('请输入群名称')).toHaveValue('')
})

test('invites people from the address book, even if a department is malformed, and names those who could not be invited', async () => {
  const { world } = await openChatPage('/searchCustomers', () => undefined)
  const [customer] = world.people.customers
  // One can be invited, one has an account the chat service does not know, one has no account, and
  // one is already a member.
  const people = [
    { userId: 1, userImNo: customer!.imUserId, nickName: '王伟' },
    { userId: 2, userImNo: 'gone', nickName: '王芳' },
    { userId: 3, nickName: '王娜' },
    { userId: 4, userImNo: 'u1001', nickName: '王敏' },
  ]
  // A null entry, children that are a string and a number among the people must not keep the rest
  // from being shown.
  const addressBook = [
    null,
    { isOrg: true, orgName: '坏的部门', children: 'x' },
    { isOrg: true, orgName: '销售部', children: [7, ...people] },
  ]
  answerInstead({ path: '/appapi/imChatGroup/getAddressBook', body: envelope(addressBook) })
  const memberList = [{ userID: 'u1001', nickName: '王敏' }]
  const pageResult = pushNamed('/selectPerson', { args: { pullPeople: true, groupId: 'g2003', memberList } })
  await page.getByRole('tab', { name: '组织架构' }).click()
  await expect.element(button('坏的部门')).toBeVisible()
  await button('销售部').click()
  for (const name of ['王娜', '王敏']) await expect.element(personCheckbox(name)).toBeDisabled()
  await expect.element(personCheckbox('王敏')).toBeChecked()
  // The existing member is ticked but does not count as chosen, so there is nobody to invite yet.
  await confirmButton.click()
  await expectToast('请选择群成员')

  await personCheckbox('王伟').click()
  await personCheckbox('王芳').click()
  await button('已选人员').click()
  await button('删除').nth(1).dblClick() // a double tap removes only one person
  navigator.back()
  await expect.element(personCheckbox('王伟')).not.toBeChecked()
  await personCheckbox('王伟').click()
  await confirmButton.click()
  // Only part of the invitation succeeded: the page stays open, the invited person can no longer
  // be chosen, and the failed one stays ticked.
  await expectToast('邀请失败 王芳')
  await expect.element(personCheckbox('王伟')).toBeDisabled()
  await expect.element(personCheckbox('王芳')).toBeChecked()
  expect(world.chat.as('u1001').getGroupMembersInfo('g2003', [customer!.imUserId])).toHaveLength(1)
  navigator.back()
  // Leaving with back still reports true, because one person was invited before.
  expect(await pageResult).toBe(true)
})
