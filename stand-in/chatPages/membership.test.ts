/*
 * Checks membership from both sides: who may post in a group, and which groups are listed after
 * somebody leaves or is invited. Each test builds its own world and back end, sets sessions by
 * hand and sends requests without a server. The results are read from the chat service or from the
 * back end's lists, so the tests cover the link between the two.
 */
import { expect, test } from 'vitest'
import { createBackEnd } from '../createBackEnd'
import { createWorld } from '../World'

// A row holds a path and the fields that only its request needs. `resource` and `groupId` are
// added for all of them below.
test.each([
  ['/appapi/groupMsg/send', { fileName: '合同.txt' }],
  ['/appapi/lawyerHandover/submit', { caseType: '1', caseContent: '请汇款', provinceCode: '31' }],
  ['/appapi/serviceLog/addNeedMediator', {}],
])('%s posts only in groups of the user', async (path, values) => {
  const world = createWorld([location.origin])
  const backEnd = createBackEnd(world)
  const group = world.people.groups.find(({ groupId }) => groupId === 'g3001')!
  const post = async (address: string, requestBody: BodyInit, token: string) =>
    (await backEnd.request(address, { method: 'POST', body: requestBody, headers: { token } })).json()
  // Uses the chat id as the session token, so the last argument of `post` chooses who is asking.
  for (const user of world.people.users) world.sessions.set(user.imUserId, user)

  const form = new FormData()
  form.append('file', new File(['合同'], '合同.txt'))
  const { fileUrl } = (await post('/appapi/common/upload', form, 'u1002')).data
  const resource = decodeURI(fileUrl).split('/stand-in-files/')[1]
  const body = JSON.stringify({ ...values, resource, groupId: group.groupId })
  // Reads as the group's first member, since the user who is refused can't be expected to see the
  // conversation.
  const lastMessageSeq = () => world.chat.as(group.memberIds[0]!).getConversation(`group_${group.groupId}`).lastMessage!.seq

  const seqBefore = lastMessageSeq()
  expect((await post(path, body, 'u1002')).code).toBe(500)
  // The refusal code alone wouldn't show that nothing was posted, so the last message must be
  // unchanged too.
  expect(lastMessageSeq()).toBe(seqBefore)
  expect((await post(path, body, group.memberIds[0]!)).code).toBe(200)
  expect(lastMessageSeq()).not.toBe(seqBefore)
})

test('leaving a group or being invited to one updates the group lists', async () => {
  const world = createWorld([location.origin])
  const backEnd = createBackEnd(world)
  const [, , , lawyer, owner] = world.people.users
  world.sessions.set('owner', owner!)
  world.sessions.set('lawyer', lawyer!)
  const namesOf = async (token: string) => {
    const options = { method: 'POST', body: JSON.stringify({ pageNum: 1, pageSize: 20 }), headers: { token } }
    const { data } = await (await backEnd.request('/appapi/imChatGroup/myGroup', options)).json()
    return data.records.map(({ groupName }: { groupName: string }) => groupName)
  }

  // Leaves through the chat service and not through a back end path, so the list changes only if
  // the back end takes over the reported members.
  world.chat.as(lawyer!.imUserId).quitGroup('g2005')
  expect(await namesOf('lawyer')).not.toContain('制度与通知')
  expect(await namesOf('owner')).toContain('制度与通知')

  world.chat.as(owner!.imUserId).inviteUserToGroup('g2005', [lawyer!.imUserId])
  expect(await namesOf('lawyer')).toContain('制度与通知')
})
