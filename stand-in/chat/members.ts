/*
 * Manages who is in a group and what role, name card and mute each person has. memberCalls checks
 * the caller against the group's member records, then changes those records directly or through
 * addMembers and removeMembers. Those two keep the member map, the endSeq of the person's
 * conversation, the membersChanged signal, the events and the tip in step, so membership shouldn't
 * be changed in the map alone. They don't check permissions themselves.
 */
import { type GroupCalls, GroupTip, type Member, Role } from '../../app/platform/chat/protocol'
import { requireSameType } from './contents'
import { joinGroup, refuseUnless, requireMember, transferOwnership } from './groups'
import { membersWithIDs, postTip, sessionsIn } from './groupTips'
import type { ChatAccount, ChatState, StoredGroup } from './state'
import { memberOf } from './views'

export function addMembers(state: ChatState, group: StoredGroup, operator: string, userIDs: string[]) {
  // An empty list would otherwise count as an invitation of nobody and post a tip.
  if (!userIDs.length) return
  // Joining comes first because the events below carry the new members' details, which are looked
  // up in the group.
  for (const userID of userIDs) joinGroup(state, group, userID)
  state.membersChanged.fire(group)
  const members = membersWithIDs(state, group, userIDs)
  const [operatorMember] = membersWithIDs(state, group, [operator])
  // An operator who is among the added users came in by themselves, so the others hear of an entry
  // rather than an invitation.
  const isInvited = !userIDs.includes(operator)
  for (const session of sessionsIn(state, group)) {
    if (isInvited) session.emit('groups', 'membersInvited', group.groupID, operatorMember!, members)
    else session.emit('groups', 'membersEntered', group.groupID, members)
  }
  postTip(state, group, operator, isInvited ? GroupTip.invited : GroupTip.joined, userIDs)
}

/** Removes members from the group. They keep its history up to now. */
export function removeMembers(state: ChatState, group: StoredGroup, operator: string, userIDs: string[]) {
  // The details for the events have to be collected before the loop deletes the records. This also
  // holds for the operator, who is the one leaving when a member quits.
  const members = membersWithIDs(state, group, userIDs)
  const [operatorMember] = membersWithIDs(state, group, [operator])
  const isKicked = !userIDs.includes(operator)
  for (const userID of userIDs) {
    group.members.delete(userID)
    // The limit is taken before the tip is posted. After 40 messages endSeq is 40, and the tip
    // about the removal becomes message 41, beyond the limit.
    state.groupConversation(state.account(userID), group).endSeq = group.thread.messages.length
  }
  state.membersChanged.fire(group)
  for (const session of sessionsIn(state, group, isKicked ? userIDs : [])) {
    if (isKicked) session.emit('groups', 'membersKicked', group.groupID, operatorMember!, members)
    else session.emit('groups', 'memberLeft', group.groupID, members[0]!)
  }
  postTip(state, group, operator, isKicked ? GroupTip.kicked : GroupTip.left, userIDs)
}

type Calls = Pick<
  GroupCalls,
  | 'getGroupMemberList'
  | 'getGroupMembersInfo'
  | 'searchGroupMembers'
  | 'setGroupMemberInfo'
  | 'muteGroupMember'
  | 'setGroupMemberRole'
  | 'kickGroupMember'
  | 'quitGroup'
>

export function memberCalls(state: ChatState, me: ChatAccount): Calls {
  const ownID = me.user.userID
  // Returns the caller's own record along with the group, so that the calls can compare roles
  // without a second lookup. It throws for outsiders.
  const groupWithMe = (groupID: string) => {
    const group = state.group(groupID)
    return { group, self: requireMember(group, ownID) }
  }
  const viewOf = (group: StoredGroup, userID: string): Member => memberOf(state, me, userID, group.members.get(userID))

  return {
    getGroupMemberList(groupID, _filter, nextSeq, count = 100, offset = 0) {
      const { group } = groupWithMe(groupID)
      const startIndex = Number(nextSeq || 0) + offset
      const userIDs = [...group.members.keys()]
      const members = userIDs.slice(startIndex, startIndex + count).map((userID) => viewOf(group, userID))
      // '0' means that the list is complete. For 250 members and a count of 100, the calls return
      // '100', '200' and '0'. The returned position already includes the offset.
      return { members, nextSeq: startIndex + count < userIDs.length ? String(startIndex + count) : '0' }
    },
    getGroupMembersInfo(groupID, userIDs) {
      const { group } = groupWithMe(groupID)
      return userIDs.filter((userID) => group.members.has(userID)).map((userID) => viewOf(group, userID))
    },
    searchGroupMembers({ groupIDs, keywords, userID, nickName, remark, nameCard }) {
      // Fields that weren't chosen add only an empty string. The line break between fields keeps a
      // keyword from matching the end of one and the start of the next, and empty keywords are
      // skipped because they would match everybody.
      const isMatch = (member: Member) => {
        const fields = [userID ? member.userID : '', nickName ? member.nickName : '', remark ? member.friendRemark : '']
        const searchedText = [...fields, nameCard ? member.nameCard : ''].join('\n').toLowerCase()
        return keywords.some((word) => word && searchedText.includes(word.toLowerCase()))
      }
      // One group without the caller fails the whole search. A group without matches still
      // appears, with an empty list.
      const matchesByGroup = groupIDs.map((groupID) => {
        const { group } = groupWithMe(groupID)
        return [groupID, [...group.members.keys()].map((memberID) => viewOf(group, memberID)).filter(isMatch)]
      })
      return Object.fromEntries(matchesByGroup)
    },
    setGroupMemberInfo(groupID, userID, nameCard) {
      const { group, self } = groupWithMe(groupID)
      const member = requireMember(group, userID)
      // Members may change their own name card whatever their role. For someone else's, the role
      // must be strictly higher, so administrators can't rename each other.
      refuseUnless(userID === ownID || (self.role >= Role.administrator && self.role > member.role))
      requireSameType('', nameCard)
      member.nameCard = nameCard
    },
    muteGroupMember(groupID, userID, seconds) {
      const { group, self } = groupWithMe(groupID)
      const member = requireMember(group, userID)
      refuseUnless(self.role >= Role.administrator && self.role > member.role)
      requireSameType(0, seconds)
      // The stored value is the end of the mute in Unix seconds: at 1,700,000,000, muting for 600
      // seconds gives 1,700,000,600. Zero seconds lifts the mute. The tip carries the duration,
      // not the end.
      member.muteUntil = seconds ? Math.floor(Date.now() / 1000) + seconds : 0
      postTip(state, group, ownID, GroupTip.memberChanged, [userID], { memberChanges: [{ userID, muteTime: seconds }] })
    },
    setGroupMemberRole(groupID, userID, role) {
      const { group, self } = groupWithMe(groupID)
      const member = requireMember(group, userID)
      // The owner role can't be given or lost here. That takes transferOwnership, which changes
      // both people together, so the group doesn't end up with two owners or none.
      refuseUnless(self.role === Role.owner && userID !== ownID && (role === Role.member || role === Role.administrator))
      // Setting the role a member already has succeeds without a tip.
      if (member.role === role) return
      member.role = role
      postTip(state, group, ownID, role === Role.administrator ? GroupTip.administratorSet : GroupTip.administratorUnset, [userID])
    },
    kickGroupMember(groupID, userIDs) {
      const { group, self } = groupWithMe(groupID)
      // The whole list is checked before anyone is removed, so one refused ID leaves the group
      // unchanged. The caller's own ID is refused too, because no role is lower than itself, and
      // leaving goes through quitGroup.
      refuseUnless(self.role >= Role.administrator && userIDs.every((userID) => requireMember(group, userID).role < self.role))
      removeMembers(state, group, ownID, userIDs)
    },
    quitGroup(groupID) {
      const { group, self } = groupWithMe(groupID)
      if (self.role === Role.owner) {
        // A Map keeps the order of insertion, so the earliest remaining member takes over. If the
        // owner is alone, nobody does, and the group stays behind empty.
        const newOwner = [...group.members.values()].find(({ userID }) => userID !== ownID)
        refuseUnless(group.groupType === 'Work')
        if (newOwner) transferOwnership(state, group, self, newOwner)
      }
      // Ownership has moved by now, while the old owner was still a member. Operator and removed
      // user are the same, so removeMembers reports a departure, not a kick.
      removeMembers(state, group, ownID, [ownID])
    },
  }
}
