/*
 * Keeps users, friendships and block lists, and tells the sessions concerned about changes. The
 * functions that change something write to the accounts in `ChatState` first and then emit events;
 * those for friends carry no details. `userCalls` is the reading side: bound to one account, it
 * answers from the same state, so a change shows in the next call.
 */
import {
  ChatCode,
  ChatError,
  type FriendEvents,
  StatusType,
  singleConversationID,
  type User,
  type UserCalls,
} from '../../app/platform/chat/protocol'
import { requireSameType } from './contents'
import { emitConversations } from './posting'
import type { ChatAccount, ChatState } from './state'
import { friendOf } from './views'

const maxStatusesPerCall = 500

/**
 * Unknown means that there is no such account; an account without a session, or with a
 * disconnected one, is offline.
 */
const statusOf = (account: ChatAccount | undefined) => {
  if (!account) return StatusType.unknown
  return account.session?.isConnected ? StatusType.online : StatusType.offline
}

/** Sends the user's online status to friends and chat partners. */
export function emitStatus(state: ChatState, { user: { userID } }: ChatAccount) {
  const status = { userID, statusType: statusOf(state.account(userID)) }
  for (const { session, friends, conversations } of state.accounts.values())
    if (session?.isConnected && (friends.has(userID) || conversations.has(singleConversationID(userID))))
      session.emit('session', 'userStatusChanged', [status])
}

/**
 * Others learn of the change in two ways: friends get a bare `infoChanged`, and accounts with a
 * single chat with the user get that conversation again, because its name and picture are derived
 * from the user.
 */
export function changeUser(state: ChatState, user: User) {
  requireSameType('', user.nickName, user.faceUrl)
  const account = state.account(user.userID)
  account.user = user
  account.session?.emit('session', 'selfInfoUpdated', user)
  for (const otherAccount of state.accounts.values()) {
    if (otherAccount.friends.has(user.userID)) otherAccount.session?.emit('friends', 'infoChanged')
    const conversation = otherAccount.conversations.get(singleConversationID(user.userID))
    if (conversation) emitConversations(state, otherAccount, [conversation])
  }
}

/** Makes two users friends. `remarks` are the names that they give each other. null ends the friendship. */
export function befriend(state: ChatState, userIDs: [string, string], remarks: [string, string] | null) {
  userIDs.forEach((userID, index) => {
    const { friends, session } = state.account(userID)
    // With index 0 this is `userIDs[1]`, and `remarks[0]` is the name that the first user gives
    // the second.
    const otherID = userIDs[1 - index]!
    // Chosen before the map changes: after `friends.set` a new friend would already be found and
    // reported as `infoChanged`.
    const event: keyof FriendEvents = !remarks ? 'deleted' : friends.has(otherID) ? 'infoChanged' : 'added'
    if (remarks) friends.set(otherID, remarks[index]!)
    else friends.delete(otherID)
    session?.emit('friends', event)
  })
}

export function blockUser(state: ChatState, userID: string, otherID: string, isBlocked: boolean) {
  const { blackList, session } = state.account(userID)
  if (isBlocked) blackList.add(otherID)
  else blackList.delete(otherID)
  session?.emit('friends', isBlocked ? 'blackListAdded' : 'blackListDeleted')
}

export function userCalls(state: ChatState, me: ChatAccount): UserCalls {
  return {
    getServerTime: () => Math.floor(Date.now() / 1000),
    // Unknown ids drop out here, so the answer can be shorter than the question; `getUserStatus`
    // keeps them and reports unknown.
    getUsersInfo: (userIDs) => userIDs.flatMap((userID) => state.accounts.get(userID)?.user ?? []),
    getUserStatus(userIDs) {
      if (userIDs.length > maxStatusesPerCall) throw new ChatError(ChatCode.wrongValues, `一次最多查询${maxStatusesPerCall}个用户`)
      return userIDs.map((userID) => ({ userID, statusType: statusOf(state.accounts.get(userID)) }))
    },
    getFriendList: () => [...me.friends.keys()].map((userID) => friendOf(state, me, userID)),
    getBlackList: () => [...me.blackList].map((userID) => friendOf(state, me, userID)),
    getFriendsInfo: (userIDs) => userIDs.filter((userID) => me.friends.has(userID)).map((userID) => friendOf(state, me, userID)),
    /** Always empty, because the company makes users friends without asking them. */
    getFriendApplicationList: () => ({ unreadCount: 0, list: [] }),
  }
}
