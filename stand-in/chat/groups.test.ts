/*
 * Runs the group calls through logged-in clients: rights, mutes, invitations, leaving, dismissal
 * and large groups. Each test gets a new service with two clients, the group's owner and an
 * ordinary member, and the member's listeners fill `events` and `tips`. Steps within a test build
 * on one another, so their order matters. Events can arrive after the response of the call that
 * caused them, which is why they are polled for.
 */
import { beforeEach, expect, test } from 'vitest'
import { ChatCode, GroupTip, InviteResult, type Message, Role } from '../../app/platform/chat'
import type { ChatService } from './service'
import { type Client, expectSuccess, sendOptions, startLoggedIn, startService } from './testClients'

const [sales, agent, lawyer, clerk, customer, stranger] = ['u1001', 'u1002', 'u1004', 'u1005', 'c5001', 'c5003']
const groupID = 'g2001' // its owner is `clerk`, and the other members are `sales`, `lawyer` and `customer`
let service: ChatService
let owner: Client
let member: Client
let events: unknown[][]
let tips: Message[]

beforeEach(async () => {
  service = await startService()
  owner = await startLoggedIn(service, clerk)
  member = await startLoggedIn(service, customer)
  events = []
  tips = []
  // Drops the first argument of an event and reduces each other one to a list of user ids, changed
  // values or the items themselves. When the customer kicks `sales`, the entry is 'membersKicked',
  // ['c5001'], ['u1001'].
  const logEvent =
    (name: string) =>
    (...values: any[]) =>
      void events.push([name, ...values.slice(1).map((value) => [value].flat().map((item: any) => item.userID ?? item.value ?? item))])
  member.chat.onGroups({
    infoChanged: logEvent('infoChanged'),
    membersInvited: logEvent('membersInvited'),
    membersKicked: logEvent('membersKicked'),
    membersEntered: logEvent('membersEntered'),
    memberLeft: logEvent('memberLeft'),
  })
  // Ordinary messages have no groupTipsElem and are skipped.
  member.chat.onMessages({ new: (message) => message.groupTipsElem && tips.push(message) })
})

/**
 * Maps user ids to roles. The keys keep the order of the member list, which the invitation test
 * relies on.
 */
const rolesOf = async (chat: Client['chat']) =>
  Object.fromEntries((await expectSuccess(chat.getGroupMemberList(groupID, 'all', '0'))).members.map(({ userID, role }) => [userID, role]))

test('owner, administrators and members have different rights', async () => {
  const { chat } = member
  const settings = { groupID, groupType: 'Public' }
  // The calls all start before the first response is awaited. None may succeed, or the later steps
  // would begin from a changed group. The last one shows that an owner cannot simply quit.
  const refusedCalls = [
    chat.setGroupInfo({ ...settings, groupName: '我的群' }),
    chat.setGroupMemberRole(groupID, customer, Role.administrator),
    chat.muteGroupMember(groupID, sales, 60),
    chat.kickGroupMember(groupID, [sales]),
    chat.transferGroupOwner(groupID, customer),
    chat.dismissGroup(groupID),
    owner.chat.quitGroup(groupID),
  ]
  for (const response of refusedCalls) expect((await response).code).toBe(ChatCode.notAllowed)

  // The cast gets an object past the type checker, so that the check at run time is reached. Both
  // callers have the right to make these changes, so only the value can be the reason for the
  // refusal.
  const invalidText = { of: 'another app' } as unknown as string
  for (const response of [
    owner.chat.setGroupInfo({ ...settings, groupName: invalidText }),
    chat.setGroupMemberInfo(groupID, customer, invalidText),
  ])
    expect((await response).code).toBe(ChatCode.wrongValues)

  // From here the customer is an administrator, so renaming and kicking, refused above, now
  // succeed. Kicking the owner is still refused.
  await expectSuccess(owner.chat.setGroupMemberRole(groupID, customer, Role.administrator))
  await expectSuccess(chat.setGroupInfo({ ...settings, groupName: '新群名' }))
  await expectSuccess(chat.kickGroupMember(groupID, [sales]))
  expect((await chat.kickGroupMember(groupID, [clerk])).code).toBe(ChatCode.notAllowed)
  await expectSuccess(owner.chat.transferGroupOwner(groupID, lawyer))
  // The transfer turns the former owner into an ordinary member, while the customer stays
  // administrator.
  expect(await rolesOf(chat)).toEqual({ [clerk]: Role.member, [lawyer]: Role.owner, [customer]: Role.administrator })
  // An unknown group does not fail the whole call. It gets its own code and empty info beside the
  // valid result.
  expect(
    (await expectSuccess(chat.getGroupsInfo([groupID, 'gone']))).map(({ code, info }) => [code, info.groupName, info.memberCount]),
  ).toEqual([
    [0, '新群名', 3],
    [ChatCode.noSuchGroup, '', 0],
  ])

  // The promotion does not appear among these events, and the transfer arrives as a change of info
  // whose value is the new owner's id.
  await expect
    .poll(() => events)
    .toEqual([
      ['infoChanged', ['新群名']],
      ['membersKicked', [customer], [sales]],
      ['infoChanged', [lawyer]],
    ])
  // Unlike the events, the tips include the promotion. The transfer is the second groupChanged.
  expect(tips.map(({ groupTipsElem }) => groupTipsElem!.type)).toEqual([
    GroupTip.administratorSet,
    GroupTip.groupChanged,
    GroupTip.kicked,
    GroupTip.groupChanged,
  ])
  // Two of the tips come from the owner, yet they do not raise the member's unread count.
  expect((await expectSuccess(chat.getConversation(`group_${groupID}`))).unreadCount).toBe(0)
})

test('muted members cannot send messages until they are unmuted', async () => {
  const sendAsMember = async () => (await member.sendText('请问', { groupID })).code
  // The time is in seconds, here 3650 days, and 0 lifts the mute.
  await expectSuccess(owner.chat.muteGroupMember(groupID, customer, 315360000))
  expect(await sendAsMember()).toBe(ChatCode.muted)
  await expectSuccess(owner.chat.muteGroupMember(groupID, customer, 0))
  expect(await sendAsMember()).toBe(0)
  // Muting everyone stops ordinary members, while the owner can still write.
  await expectSuccess(owner.chat.setGroupInfo({ groupID, groupType: 'Public', isAllMuted: true }))
  expect(await sendAsMember()).toBe(ChatCode.muted)
  expect((await owner.sendText('请安静', { groupID })).code).toBe(0)
})

test('invitations to a group that requires approval wait for its administrators', async () => {
  const requests: string[] = []
  owner.chat.onGroups({ joinRequest: (_group, { nickName }, reason) => requests.push(nickName + reason) })
  // Each invited user gets a separate result, so an unknown id does not spoil the others.
  expect(await expectSuccess(member.chat.inviteUserToGroup(groupID, [stranger, sales, 'nobody']))).toEqual([
    { userID: stranger, result: InviteResult.waits },
    { userID: sales, result: InviteResult.alreadyMember },
    { userID: 'nobody', result: InviteResult.failed },
  ])
  // Someone who applies is both fromUser and toUser, whereas an invitation has the inviter as
  // fromUser.
  service.applyToJoin(groupID, agent, '想了解进展')
  // Ordinary members get an empty list rather than an error, even for an invitation of their own.
  expect(await expectSuccess(member.chat.getGroupApplicationList())).toEqual([])
  const applications = await expectSuccess(owner.chat.getGroupApplicationList())
  expect(applications).toMatchObject([
    { fromUser: customer, toUser: stranger, handleStatus: 0 },
    { fromUser: agent, toUser: agent, handleStatus: 0, requestMsg: '想了解进展' },
  ])
  // One request is for the invited stranger and one for the applicant. The existing member and the
  // unknown id cause none.
  expect(requests).toHaveLength(2)

  await expectSuccess(owner.chat.acceptGroupApplication(applications![0]!))
  await expectSuccess(owner.chat.refuseGroupApplication(applications![1]!))
  // An application that has been dealt with cannot be accepted later.
  expect((await owner.chat.acceptGroupApplication(applications![1]!)).code).toBe(ChatCode.noSuchApplication)
  // The accepted stranger comes last and the refused applicant is absent.
  expect(Object.keys(await rolesOf(member.chat))).toEqual([clerk, sales, lawyer, customer, stranger])
  // The event names the customer who sent the invitation, not the owner who accepted it.
  await expect.poll(() => events).toEqual([['membersInvited', [customer], [stranger]]])
})

test('after leaving a group, a user keeps its history but gets no new messages', async () => {
  await expectSuccess(member.sendText('我先退了', { groupID }))
  await expectSuccess(member.chat.quitGroup(groupID))
  await expectSuccess(owner.sendText('好的', { groupID }))
  // Asks for the newest message that the former member can see. It is the member's own text, as
  // the owner's reply came after the departure.
  const history = { groupID, count: 1, direction: 'older', source: 'cloud' } as const
  expect((await expectSuccess(member.chat.getHistoryMessageList(history))).messageList).toMatchObject([{ textElem: { text: '我先退了' } }])
  expect(member.received).toEqual([])
  expect((await member.sendText('还在吗', { groupID })).code).toBe(ChatCode.notMember)
  expect((await member.chat.getGroupMemberList(groupID, 'all', '0')).code).toBe(ChatCode.notMember)

  const countUnread = async () => (await expectSuccess(owner.chat.getConversation(`group_${groupID}`))).unreadCount
  // Gives the owner something unread, so that the 0 checked after the dismissal proves that
  // marking cleared it.
  service.postText({ from: sales, groupID }, '解散之前')
  expect(await countUnread()).toBeGreaterThan(0)
  await expectSuccess(owner.chat.dismissGroup(groupID))
  expect((await owner.chat.getGroupMemberList(groupID, 'all', '0')).code).toBe(ChatCode.noSuchGroup)
  // The call reports that the group is gone but still marks its messages as read, as the next
  // check shows.
  expect((await owner.chat.markGroupRead(groupID)).code).toBe(ChatCode.groupGone)
  expect(await countUnread()).toBe(0)
})

test('members of large groups are paged and searchable, and their read receipts are counted', async () => {
  for (let index = 0; index < 250; index++) service.addUser({ userID: `m${index}`, nickName: `成员${index}`, faceUrl: '', customInfo: {} })
  // The two named users and m0 to m247 make 250 members, so m248 and m249 stay outside the group.
  const memberIDs = [clerk, customer, ...Array.from({ length: 248 }, (_, index) => `m${index}`)]
  service.createGroup({ groupID: 'big', groupName: '大群', faceUrl: '', memberIDs })
  const sizes: number[] = []
  let nextSeq = '0'
  // '0' is both the cursor to start with and the sign that no page is left, so the loop has to
  // fetch once before testing it.
  do {
    const page = await expectSuccess(owner.chat.getGroupMemberList('big', 'all', nextSeq, 100, 0))
    sizes.push(page.members.length)
    nextSeq = page.nextSeq
  } while (nextSeq !== '0')
  expect(sizes).toEqual([100, 100, 50])

  // The name card is set for this group only, and the search below finds the customer by it.
  await expectSuccess(member.chat.setGroupMemberInfo('big', customer, '王总'))
  const search = { groupIDs: ['big'], userID: true, nickName: true, remark: true, nameCard: true }
  expect((await expectSuccess(owner.chat.searchGroupMembers({ ...search, keywords: ['王总'] }))).big).toMatchObject([{ userID: customer }])

  const counts: number[][] = []
  owner.chat.onMessages({ groupReceipts: (list) => counts.push(...list.map(({ readCount, unreadCount }) => [readCount, unreadCount])) })
  const { id } = await expectSuccess(owner.chat.createText('请回执'))
  const { msgID } = await expectSuccess(owner.chat.sendMessage(sendOptions(id, { groupID: 'big', needReadReceipt: true })))
  await expectSuccess(member.chat.sendReadReceipts([msgID]))
  // A repeated receipt must not count twice. Of the 250 members the sender is left out, so one
  // reader leaves 248 unread.
  await expectSuccess(member.chat.sendReadReceipts([msgID]))
  await expect.poll(() => counts).toEqual([[1, 248]])
  expect(await expectSuccess(owner.chat.getGroupReadMembers(msgID, 'read', 0, 100))).toMatchObject({
    members: [{ userID: customer, nameCard: '王总' }],
    isFinished: true,
  })
  // Starting at 200 of the 248 unread members leaves 48, fewer than the 100 asked for, so the list
  // is finished.
  expect(await expectSuccess(owner.chat.getGroupReadMembers(msgID, 'unread', 200, 100))).toMatchObject({
    members: { length: 48 },
    isFinished: true,
  })
})
