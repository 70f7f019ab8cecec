/*
 * Creates and changes groups in the shared ChatState and tells their members. The calls that
 * change something first check the caller's membership and, where it matters, the role; the
 * exported functions they then use check no permissions, so a new caller must do that first. A
 * changed setting goes into the StoredGroup before the infoChanged event and the group tip go out,
 * and both carry the same list of changes. members.ts uses the same functions for joining and for
 * handing over ownership.
 */
import {
  ChatCode,
  ChatError,
  type GroupAddOpt,
  type GroupCalls,
  type GroupChange,
  GroupChangeType,
  GroupTip,
  Role,
} from '../../app/platform/chat/protocol'
import { requireSameType } from './contents'
import { postTip, sessionsIn } from './groupTips'
import { emitConversations, totalUnread } from './posting'
import type { ChatAccount, ChatState, StoredGroup, StoredMember, StoredThread } from './state'
import { groupOf } from './views'

/**
 * Doubles as the lookup of a member's record. The result is the stored object, not a copy, so
 * callers change the group by assigning to its fields.
 */
export function requireMember(group: StoredGroup, userID: string): StoredMember {
  const member = group.members.get(userID)
  if (!member) throw new ChatError(ChatCode.notMember, '不是群成员')
  return member
}

/**
 * The argument is evaluated before the call, so in refuseUnless(requireMember(...).role === ...)
 * an outsider gets notMember, and only a member without the right role gets notAllowed.
 */
export function refuseUnless(isAllowed: boolean) {
  if (!isAllowed) throw new ChatError(ChatCode.notAllowed, '没有操作权限')
}

/**
 * A change has the same fields whatever its type, and the type decides which one counts: texts use
 * value, joinOption uses intValue and allMuted uses boolValue. The others keep their neutral
 * defaults.
 */
const createChange = (type: GroupChangeType, value: string, boolValue = false, intValue = 0): GroupChange => ({
  type,
  value,
  key: '',
  boolValue,
  intValue,
})

export interface NewGroup {
  groupID: string
  groupName: string
  faceUrl: string
  /** The first is the owner. */
  memberIDs: string[]
  groupType?: string
  groupAddOpt?: GroupAddOpt
}

export function createGroup(state: ChatState, { memberIDs, groupType = 'Work', groupAddOpt = 1, ...groupInfo }: NewGroup): StoredGroup {
  requireSameType('', groupInfo.groupName, groupInfo.faceUrl)
  // Group and thread refer to each other, so the thread starts with group null and gets its group
  // as soon as that exists. Both must be linked before members join.
  const thread: StoredThread = { group: null, pair: null, messages: [] }
  const initialState = { notification: '', isAllMuted: false, members: new Map(), applications: [], thread }
  const group: StoredGroup = { ...groupInfo, groupType, groupAddOpt, ...initialState }
  thread.group = group
  state.groups.set(group.groupID, group)
  // With ['a', 'b'], a becomes the owner and b a plain member. An empty list gives a group without
  // an owner. No tip is posted here, unlike in addMembers.
  for (const userID of memberIDs) joinGroup(state, group, userID, userID === memberIDs[0] ? Role.owner : Role.member)
  return group
}

export function joinGroup(state: ChatState, group: StoredGroup, userID: string, role: Role = Role.member) {
  group.members.set(userID, { userID, role, nameCard: '', muteUntil: 0 })
  // Infinity lifts the limit that removeMembers sets when someone leaves, so a person who comes
  // back isn't held to the old endSeq.
  state.groupConversation(state.account(userID), group).endSeq = Number.POSITIVE_INFINITY
}

/** Changes the group and notifies its members. */
export function changeGroup(state: ChatState, group: StoredGroup, operator: string, values: Partial<StoredGroup>) {
  const { groupName, notification, groupAddOpt, isAllMuted, faceUrl } = values
  requireSameType('', groupName, notification, faceUrl)
  requireSameType(0, groupAddOpt)
  requireSameType(false, isAllMuted)
  // Object.assign also copies keys whose value is undefined, so callers must leave out settings
  // that they don't want to change. It comes after the type checks, so if one of them throws, the
  // group is still as it was.
  Object.assign(group, values)
  const changes: GroupChange[] = []
  // Comparing with undefined rather than testing for truth lets an emptied notice ('') or a lifted
  // mute (false) be reported as a change too.
  if (groupName !== undefined) changes.push(createChange(GroupChangeType.name, groupName))
  if (notification !== undefined) changes.push(createChange(GroupChangeType.notice, notification))
  if (faceUrl !== undefined) changes.push(createChange(GroupChangeType.avatar, faceUrl))
  if (groupAddOpt !== undefined) changes.push(createChange(GroupChangeType.joinOption, '', false, groupAddOpt))
  if (isAllMuted !== undefined) changes.push(createChange(GroupChangeType.allMuted, '', isAllMuted))
  announce(state, group, operator, changes)
}

function announce(state: ChatState, group: StoredGroup, operator: string, changes: GroupChange[]) {
  for (const session of sessionsIn(state, group)) session.emit('groups', 'infoChanged', group.groupID, changes)
  postTip(state, group, operator, GroupTip.groupChanged, [], { groupChanges: changes })
}

export function transferOwnership(state: ChatState, group: StoredGroup, from: StoredMember, to: StoredMember) {
  // The order matters if both are the same record: the role drops to member and then returns to
  // owner, so the group still has an owner.
  from.role = Role.member
  to.role = Role.owner
  announce(state, group, from.userID, [createChange(GroupChangeType.owner, to.userID)])
}

/** Dissolves the group. Its members keep the history. */
export function dismissGroup(state: ChatState, group: StoredGroup) {
  // Only the entry in state.groups goes. The group object keeps its members and thread, and
  // conversations that refer to them keep working on the same data.
  state.groups.delete(group.groupID)
  for (const session of sessionsIn(state, group)) session.emit('groups', 'dismissed', group.groupID)
}

type Calls = Pick<GroupCalls, 'getGroupsInfo' | 'setGroupInfo' | 'transferGroupOwner' | 'dismissGroup' | 'setGroupReceiveOpt'>

/** The functions that handle requests about groups. */
export function groupCalls(state: ChatState, me: ChatAccount): Calls {
  const ownID = me.user.userID
  return {
    getGroupsInfo: (groupIDs) =>
      groupIDs.map((groupID) => {
        const group = state.groups.get(groupID)
        // An unknown ID gets its own result with noSuchGroup and empty details instead of failing
        // the whole request, so the results match groupIDs in number and order.
        if (group) return { code: ChatCode.success, info: groupOf(me, group) }
        const emptyInfo = { groupType: '', groupName: '', faceUrl: '', notification: '', groupAddOpt: 0, isAllMuted: false } as const
        return { code: ChatCode.noSuchGroup, info: { groupID, ...emptyInfo, role: Role.none, memberCount: 0 } }
      }),
    setGroupInfo({ groupID, groupName, notification, groupAddOpt, isAllMuted }) {
      const group = state.group(groupID)
      refuseUnless(requireMember(group, ownID).role >= Role.administrator)
      // Settings that weren't given would otherwise overwrite stored ones in changeGroup. From {
      // groupName: 'A', isAllMuted: undefined } only groupName is left, while false and '' are
      // kept.
      const givenSettings = Object.entries({ groupName, notification, groupAddOpt, isAllMuted }).filter(([, value]) => value !== undefined)
      changeGroup(state, group, ownID, Object.fromEntries(givenSettings))
    },
    transferGroupOwner(groupID, userID) {
      const group = state.group(groupID)
      const owner = requireMember(group, ownID)
      refuseUnless(owner.role === Role.owner)
      // requireMember runs before transferOwnership starts, so a new owner who isn't in the group
      // causes an error while the roles are still unchanged.
      transferOwnership(state, group, owner, requireMember(group, userID))
    },
    dismissGroup(groupID) {
      const group = state.group(groupID)
      refuseUnless(requireMember(group, ownID).role === Role.owner)
      dismissGroup(state, group)
    },
    setGroupReceiveOpt(groupID, recvOpt) {
      const group = state.group(groupID)
      requireMember(group, ownID)
      const conversation = state.groupConversation(me, group)
      conversation.recvOpt = recvOpt
      emitConversations(state, me, [conversation])
      // totalUnread skips conversations that aren't set to notify, so this setting alone can
      // change the total. With 5 unread messages here and 2 elsewhere, muting this group takes it
      // from 7 to 2.
      me.session?.emit('conversations', 'totalUnreadChanged', totalUnread(me))
    },
  }
}
