import { type Content, ElemType, Role, systemAccount } from '../../../app/platform/chat/protocol'
import { currentMembership, type Group, type People } from '../../people'
import { applyToJoin } from '../applications'
import { createGroup } from '../groups'
import { postToThread } from '../posting'
import type { ChatState, StoredGroup, StoredMessage, StoredThread } from '../state'
import { befriend } from '../users'
import { chatAccountsOf, groupPicture, seats } from './accounts'
import { serviceWithCards, talkAboutGroup } from './cards'
import { consultation, handOver, internalTalks, notices, salesTalks, serviceTalks, welcome } from './dialogues'
import type { ExampleMessage } from './ExampleMessage'
import { exampleServiceCases } from './exampleServiceCases'
import { seatTalks } from './seatTalks'

const minute = 60_000

/** Posts an example chat whose last message is `minutesAgo` old. At most `unread` messages stay unread. */
function postChat(state: ChatState, thread: StoredThread, speakers: string[], lines: ExampleMessage[], minutesAgo: number, unread = 0) {
  let at = Date.now() - (minutesAgo + lines.reduce((sum, [, , minutes = 0]) => sum + minutes, 0)) * minute
  const said = lines.map(([speaker, words, minutes = 0]) => {
    at += minutes * minute
    const content: Content = typeof words === 'string' ? { elemType: ElemType.text, textElem: { text: words } } : words
    return postToThread(state, { thread, sender: speakers[speaker]!, content, at })
  })
  for (const userID of speakers)
    for (const conversation of state.account(userID).conversations.values())
      if (conversation.thread === thread) {
        conversation.unread = userID === said.at(-1)!.sender ? 0 : Math.min(conversation.unread, unread)
        conversation.readSeq = thread.messages.length - conversation.unread
      }
  return said
}

/** Forwards a customer's chat to a colleague, whose reply quotes the request. */
function forwardChat(state: ChatState, record: StoredMessage[], sender: string, colleague: string) {
  const { thread } = state.singleConversation(state.account(sender), colleague)
  const title = `${state.account(sender).user.nickName}的聊天记录`
  const abstractList = record.map(
    (message) => `${state.account(message.sender).user.nickName}: ${message.content.textElem?.text ?? '[图片]'}`,
  )
  const merged: Content = { elemType: ElemType.merged, mergerElem: { title, abstractList } }
  const [message, request] = postChat(
    state,
    thread,
    [sender, colleague],
    [
      [0, merged],
      [0, handOver.request, 1],
      [1, handOver.reply, 6],
    ],
    90,
  )
  message!.merged = record
  const quoted = {
    summary: handOver.request,
    elemType: ElemType.text,
    msgID: request!.msgID,
    timestamp: request!.timestamp,
    seq: String(request!.seq),
  }
  const { nickName } = state.account(sender).user
  const messageReply = {
    messageID: quoted.msgID,
    messageAbstract: JSON.stringify(quoted),
    messageSender: nickName,
    messageType: 1,
    version: 1,
  }
  thread.messages.at(-1)!.cloudCustomData = JSON.stringify({ messageReply })
}

/** Fills the chat service with contacts, groups and recent messages. Only their times differ from start to start. */
export function seed(state: ChatState, people: People) {
  const { team, users, customers, groups, userWith, customerOf } = people
  for (const user of chatAccountsOf(people)) state.addUser(user)
  const single = (one: string, other: string) => state.singleConversation(state.account(one), other).thread

  for (const [index, one] of users.entries())
    for (const other of users.slice(index + 1)) befriend(state, [one.imUserId, other.imUserId], ['', ''])
  for (const { ownerId, imUserId, name, company } of customers) {
    const owner = userWith(ownerId)
    if (owner) befriend(state, [owner.imUserId, imUserId], [`${name}-${company.slice(0, 4)}`, ''])
  }

  for (const { imUserId, userId } of users) {
    const own = customers.filter(({ ownerId }) => ownerId === userId).slice(0, salesTalks.length)
    own.forEach((customer, index) => {
      const speakers = [imUserId, customer.imUserId]
      postChat(
        state,
        single(imUserId, customer.imUserId),
        speakers,
        salesTalks[index]!(state.files, customer),
        25 + index * 1500,
        index ? 0 : 2,
      )
    })
    const lines = notices.map((text): ExampleMessage => [0, text, 60])
    postChat(state, single(systemAccount, imUserId), [systemAccount, imUserId], lines, 180, 1)
  }

  // Each shared account of the customer service gets its own customers from the end of the list, if the list is long enough.
  const asked = seatTalks.flat().length
  const askers = customers.slice(-asked)
  for (const [seat, talks] of customers.length > 2 * asked ? seatTalks.entries() : [])
    for (const [index, lines] of talks.entries()) {
      const speakers = [seats[seat]!.userID, askers.pop()!.imUserId] as const
      postChat(state, single(...speakers), [...speakers], lines, 12 + seat * 47 + index * 300, 1)
    }

  const { seller, clerk } = team
  const client = customers.find(({ ownerId }) => ownerId === seller.userId)!
  forwardChat(state, single(seller.imUserId, client.imUserId).messages.slice(0, 4), seller.imUserId, clerk.imUserId)

  const serviceCases = exampleServiceCases(people)
  const [first] = serviceCases
  if (first) {
    const [, owner, lawyer] = first.group.memberIds as [string, string, string]
    postChat(state, single(lawyer, owner), [lawyer, owner], talkAboutGroup(first.group), 420)
  }

  const internal = groups.filter(({ kind }) => kind === 'internal')
  const talkIn = (group: Group, index: number): [lines: ExampleMessage[], minutesAgo: number, unread: number] => {
    const usual = () => serviceTalks[index % serviceTalks.length]!(state.files)
    switch (group.kind) {
      case 'consultation':
        return [consultation(state.files), 45, 1]
      case 'internal':
        return [internalTalks[internal.indexOf(group)]!, 300, 0]
      case 'service': {
        if (!currentMembership(customerOf(group)!)!.isContractConfirm) return [[[0, welcome]], 20, 1]
        const serviceCase = serviceCases.find((one) => one.group === group)
        const minutesAgo = 400 + index * 700
        return [serviceCase ? serviceWithCards(state.files, serviceCase, minutesAgo) : usual(), minutesAgo, index % 3]
      }
      case 'expired':
        return [usual(), 100_000 + index * 700, 0]
    }
  }
  for (const [index, group] of groups.entries()) {
    const { groupId, name, kind, memberIds } = group
    const about = { groupID: groupId, groupName: name, faceUrl: groupPicture(name, kind), memberIDs: memberIds }
    const stored = createGroup(state, { ...about, groupType: 'Public' })
    const said = postChat(state, stored.thread, memberIds, ...talkIn(group, index))
    if (kind === 'consultation' || kind === 'internal')
      said[0]!.cloudCustomData = JSON.stringify({ messageReaction: { '128077': memberIds.slice(1, 3) } })
    arrange(state, stored, group)
  }
}

/** Sets the group's administrators, muted members and join requests. */
function arrange(state: ChatState, stored: StoredGroup, { adminIds = [], isAllMuted = false, mutedIds = [], applicantIds = [] }: Group) {
  for (const id of adminIds) stored.members.get(id)!.role = Role.administrator
  stored.isAllMuted = isAllMuted
  for (const id of mutedIds) stored.members.get(id)!.muteUntil = Math.floor(Date.now() / 1000) + 30 * 24 * 3600
  for (const id of applicantIds) applyToJoin(state, stored, id, id, '申请加入')
}
