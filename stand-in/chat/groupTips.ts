/*
 * Announces changes of a group, either as a tip stored in its thread or by finding the sessions to
 * notify. Member details and the member count are taken from the group as it is at the time of the
 * call, so it matters whether a caller changes the members before or after posting.
 */
import { ElemType, type GroupChange, type GroupTip, type Member } from '../../app/platform/chat/protocol'
import { postToThread } from './posting'
import type { ChatAccount, ChatState, StoredGroup } from './state'
import { memberOf } from './views'

/**
 * Someone who is no longer in the group is passed on with undefined as membership, so a tip can
 * still name them.
 */
export const membersWithIDs = (state: ChatState, group: StoredGroup, userIDs: string[]): Member[] =>
  userIDs.map((userID) => memberOf(state, null, userID, group.members.get(userID)))

/** Posts a group tip: a message about a change of the group. */
export function postTip(
  state: ChatState,
  group: StoredGroup,
  operator: string,
  type: GroupTip,
  userIDs: string[],
  changes: { groupChanges?: GroupChange[]; memberChanges?: { userID: string; muteTime: number }[] } = {},
) {
  const [opMember] = membersWithIDs(state, group, [operator])
  const groupTipsElem = {
    groupID: group.groupID,
    type,
    opMember: opMember!,
    memberList: membersWithIDs(state, group, userIDs),
    groupChanges: changes.groupChanges ?? [],
    memberChanges: changes.memberChanges ?? [],
    memberCount: group.members.size,
  }
  postToThread(state, { thread: group.thread, sender: operator, content: { elemType: ElemType.groupTips, groupTipsElem } })
}

/** Returns the sessions of a group's members, and of `otherUserIDs`, who have just left. */
export function sessionsIn(state: ChatState, group: StoredGroup, otherUserIDs: string[] = []) {
  // The set keeps a user who is in both lists from getting an event twice.
  const accounts = [...new Set([...group.members.keys(), ...otherUserIDs])].map((userID) => state.account(userID))
  // Accounts without a session yield an empty list, which flatMap drops.
  return accounts.flatMap(({ session }: ChatAccount) => session ?? [])
}
