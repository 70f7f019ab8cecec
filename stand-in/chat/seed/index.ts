/*
 * Fills the chat state from the given people: accounts first, then friendships, single chats, the
 * forwarded chat and finally the groups. Accounts must come first because looking up an unknown
 * user id throws, and the forwarded chat takes its messages from a sales chat posted earlier.
 * Chats go through one helper, which dates the lines backwards from now and then sets what each
 * speaker has left unread. Group chats choose their lines by the kind of group, and a line's
 * speaker number is a position in the member list.
 */
import { type Content, ElemType, Role, systemAccount } from '../../../app/platform/chat/protocol'
import { currentMembership, type Group, type People } from '../../people'
import { applyToJoin } from '../applications'
import { createGroup } from '../groups'
import { postToThread } from '../posting'
import type { ChatState, StoredGroup, StoredMessage, StoredThread } from '../state'
import { befriend } from '../users'
import { chatAccountsOf, groupPicture, seats } from './accounts'
import { serviceWithCards, talkAboutGroup } from './cards'
import { createExampleServiceCases } from './createExampleServiceCases'
import { consultation, forwardedChatTexts, internalTalks, notices, salesTalks, serviceTalks, welcomeText } from './dialogues'
import type { ExampleMessage } from './ExampleMessage'
import { seatTalks } from './seatTalks'

const minute = 60_000

/** Posts an example chat whose last message is `minutesAgo` old. At most `unread` messages stay unread. */
function postChat(state: ChatState, thread: StoredThread, speakers: string[], lines: ExampleMessage[], minutesAgo: number, unread = 0) {
  // Starts early by the sum of all gaps, so that the last line lands at `minutesAgo`. Gaps of 0, 2
  // and 3 minutes with `minutesAgo` 25 give messages 30, 28 and 25 minutes ago.
  let time = Date.now() - (minutesAgo + lines.reduce((sum, [, , minutes = 0]) => sum + minutes, 0)) * minute
  const messages = lines.map(([speaker, words, minutes = 0]) => {
    time += minutes * minute
    const content: Content = typeof words === 'string' ? { elemType: ElemType.text, textElem: { text: words } } : words
    return postToThread(state, { thread, sender: speakers[speaker]!, content, at: time })
  })
  for (const userID of speakers)
    for (const conversation of state.account(userID).conversations.values())
      if (conversation.thread === thread) {
        // Whoever wrote the last line has seen the chat, so nothing stays unread there. For the
        // others the count can only shrink: 1 unread with a limit of 2 stays 1.
        conversation.unread = userID === messages.at(-1)!.sender ? 0 : Math.min(conversation.unread, unread)
        // `seq` counts from 1, so the number of messages is also the last `seq`. With 11 messages
        // and 2 unread, everything up to 9 is read.
        conversation.readSeq = thread.messages.length - conversation.unread
      }
  return messages
}

/** Forwards a customer's chat to a colleague, whose reply quotes the request. */
function forwardChat(state: ChatState, messages: StoredMessage[], sender: string, colleague: string) {
  const { thread } = state.singleConversation(state.account(sender), colleague)
  const title = `${state.account(sender).user.nickName}的聊天记录`
  const abstractList = messages.map(
    (message) => `${state.account(message.sender).user.nickName}: ${message.content.textElem?.text ?? '[图片]'}`,
  )
  const mergedContent: Content = { elemType: ElemType.merged, mergerElem: { title, abstractList } }
  const [message, request] = postChat(
    state,
    thread,
    [sender, colleague],
    [
      [0, mergedContent],
      [0, forwardedChatTexts.request, 1],
      [1, forwardedChatTexts.reply, 6],
    ],
    90,
  )
  // `postChat` takes only contents, so the originals are attached afterwards. They are the stored
  // messages themselves, not copies.
  message!.merged = messages
  const quotedMessage = {
    summary: forwardedChatTexts.request,
    elemType: ElemType.text,
    msgID: request!.msgID,
    timestamp: request!.timestamp,
    seq: String(request!.seq),
  }
  // The quoted request was written by `sender`, so the quote carries that name and not the
  // colleague's.
  const { nickName } = state.account(sender).user
  const messageReply = {
    messageID: quotedMessage.msgID,
    messageAbstract: JSON.stringify(quotedMessage),
    messageSender: nickName,
    messageType: 1,
    version: 1,
  }
  // The reply was posted last, so it is still at the end of the thread here.
  thread.messages.at(-1)!.cloudCustomData = JSON.stringify({ messageReply })
}

/** Fills the chat service with contacts, groups and messages. Apart from times and message ids, they are the same at every start. */
export function seed(state: ChatState, people: People) {
  const { team, users, customers, groups, userWith, customerOf } = people
  for (const user of chatAccountsOf(people)) state.addUser(user)
  const singleThread = (userID: string, otherID: string) => state.singleConversation(state.account(userID), otherID).thread

  // Starting after the user's own index befriends each pair once and nobody with themselves: three
  // users give 0-1, 0-2 and 1-2.
  for (const [index, user] of users.entries())
    for (const otherUser of users.slice(index + 1)) befriend(state, [user.imUserId, otherUser.imUserId], ['', ''])
  for (const { ownerId, imUserId, name, company } of customers) {
    const owner = userWith(ownerId)
    if (owner) befriend(state, [owner.imUserId, imUserId], [`${name}-${company.slice(0, 4)}`, ''])
  }

  for (const { imUserId, userId } of users) {
    // The limit keeps `salesTalks[index]` defined below. A user's further customers get no sales
    // chat.
    const ownCustomers = customers.filter(({ ownerId }) => ownerId === userId).slice(0, salesTalks.length)
    ownCustomers.forEach((customer, index) => {
      const speakers = [imUserId, customer.imUserId]
      postChat(
        state,
        singleThread(imUserId, customer.imUserId),
        speakers,
        salesTalks[index]!(state.files, customer),
        25 + index * 1500,
        index ? 0 : 2,
      )
    })
    const lines = notices.map((text): ExampleMessage => [0, text, 60])
    postChat(state, singleThread(systemAccount, imUserId), [systemAccount, imUserId], lines, 180, 1)
  }

  // Adds chats between the last customers and the shared accounts of customer service, unless there are only a few customers.
  const talkCount = seatTalks.flat().length
  // `pop` below takes from the end of this copy, so the first talk goes to the very last customer
  // and `customers` stays unchanged.
  const seatCustomers = customers.slice(-talkCount)
  for (const [seat, talks] of customers.length > 2 * talkCount ? seatTalks.entries() : [])
    for (const [index, lines] of talks.entries()) {
      // Seat first, customer second: speaker 0 in a seat talk is customer service.
      const speakers = [seats[seat]!.userID, seatCustomers.pop()!.imUserId] as const
      postChat(state, singleThread(...speakers), [...speakers], lines, 12 + seat * 47 + index * 300, 1)
    }

  const { seller, clerk } = team
  // The seller must have at least one customer. The first one is also the first to get a sales
  // talk above, so there are messages to forward.
  const client = customers.find(({ ownerId }) => ownerId === seller.userId)!
  forwardChat(state, singleThread(seller.imUserId, client.imUserId).messages.slice(0, 4), seller.imUserId, clerk.imUserId)

  const serviceCases = createExampleServiceCases(people)
  const [firstCase] = serviceCases
  if (firstCase) {
    // Relies on the member order of service groups: the owner is second and the lawyer third.
    const [, owner, lawyer] = firstCase.group.memberIds as [string, string, string]
    postChat(state, singleThread(lawyer, owner), [lawyer, owner], talkAboutGroup(firstCase.group), 420)
  }

  // An internal group's talk is found by its place among the internal groups alone, so there must
  // be a talk for each of them.
  const internalGroups = groups.filter(({ kind }) => kind === 'internal')
  const talkIn = (group: Group, index: number): [lines: ExampleMessage[], minutesAgo: number, unread: number] => {
    const createUsualTalk = () => serviceTalks[index % serviceTalks.length]!(state.files)
    switch (group.kind) {
      case 'consultation':
        return [consultation(state.files), 45, 1]
      case 'internal':
        return [internalTalks[internalGroups.indexOf(group)]!, 300, 0]
      case 'service': {
        // A service group needs a customer with a current membership. Until the contract is
        // confirmed, the chat holds just the welcome text.
        if (!currentMembership(customerOf(group)!)!.isContractConfirm) return [[[0, welcomeText]], 20, 1]
        const serviceCase = serviceCases.find((candidate) => candidate.group === group)
        // `index` counts groups of every kind. The group at index 4 was last active 3200 minutes
        // ago and leaves at most 4 % 3 = 1 message unread.
        const minutesAgo = 400 + index * 700
        return [serviceCase ? serviceWithCards(state.files, serviceCase, minutesAgo) : createUsualTalk(), minutesAgo, index % 3]
      }
      case 'expired':
        return [createUsualTalk(), 100_000 + index * 700, 0]
    }
  }
  for (const [index, group] of groups.entries()) {
    const { groupId, name, kind, memberIds } = group
    const groupInfo = { groupID: groupId, groupName: name, faceUrl: groupPicture(name, kind), memberIDs: memberIds }
    // The group has to exist before its chat, because creating it yields the thread to post to.
    const storedGroup = createGroup(state, { ...groupInfo, groupType: 'Public' })
    const messages = postChat(state, storedGroup.thread, memberIds, ...talkIn(group, index))
    // These talks all open with speaker 0, so the reactions come from the second and third
    // members, not from the author.
    if (kind === 'consultation' || kind === 'internal')
      messages[0]!.cloudCustomData = JSON.stringify({ messageReaction: { '128077': memberIds.slice(1, 3) } })
    setUpGroup(state, storedGroup, group)
  }
}

/** Sets the group's administrators, muted members and join requests. */
function setUpGroup(
  state: ChatState,
  storedGroup: StoredGroup,
  { adminIds = [], isAllMuted = false, mutedIds = [], applicantIds = [] }: Group,
) {
  for (const id of adminIds) storedGroup.members.get(id)!.role = Role.administrator
  storedGroup.isAllMuted = isAllMuted
  // `muteUntil` is in seconds, unlike the message times in milliseconds. The mute ends 30 days
  // after the start. Every id listed here must belong to a member.
  for (const id of mutedIds) storedGroup.members.get(id)!.muteUntil = Math.floor(Date.now() / 1000) + 30 * 24 * 3600
  for (const id of applicantIds) applyToJoin(state, storedGroup, id, id, '申请加入')
}
