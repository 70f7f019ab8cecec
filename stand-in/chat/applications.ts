import {
  type Application,
  type ApplicationKey,
  ApplicationType,
  ChatCode,
  ChatError,
  GroupAddOpt,
  type GroupCalls,
  HandleResult,
  HandleStatus,
  InviteResult,
  Role,
} from '../../app/platform/chat/protocol'
import { refuseUnless, requireMember } from './groups'
import { addMembers } from './members'
import type { ChatAccount, ChatState, StoredGroup } from './state'
import { memberOf } from './views'

const maySeeApplications = (group: StoredGroup, userID: string) => (group.members.get(userID)?.role ?? 0) >= Role.administrator

/** Asks the group's administrators to admit `toUser`. */
export function applyToJoin(state: ChatState, group: StoredGroup, fromUser: string, toUser: string, requestMsg: string) {
  if (group.applications.some((application) => application.toUser === toUser && application.handleStatus === HandleStatus.open)) return
  const { nickName, faceUrl } = state.account(fromUser).user
  group.applications.push({
    groupID: group.groupID,
    fromUser,
    fromUserNickName: nickName,
    fromUserFaceUrl: faceUrl,
    toUser,
    addTime: Math.floor(Date.now() / 1000),
    requestMsg,
    handledMsg: '',
    type: fromUser === toUser ? ApplicationType.join : ApplicationType.needsAdministrator,
    handleStatus: HandleStatus.open,
    handleResult: HandleResult.refused,
  })
  const applicant = memberOf(state, null, toUser)
  for (const [userID] of group.members)
    if (maySeeApplications(group, userID))
      state.account(userID).session?.emit('groups', 'joinRequest', group.groupID, applicant, requestMsg)
}

type Calls = Pick<GroupCalls, 'inviteUserToGroup' | 'getGroupApplicationList' | 'acceptGroupApplication' | 'refuseGroupApplication'>

export function applicationCalls(state: ChatState, me: ChatAccount): Calls {
  const ownID = me.user.userID

  function decide({ groupID, toUser, addTime }: ApplicationKey, handleResult: HandleResult): [StoredGroup, Application] {
    const group = state.group(groupID)
    refuseUnless(maySeeApplications(group, ownID))
    const application = group.applications.find((candidate) => candidate.toUser === toUser && candidate.addTime === addTime)
    if (application?.handleStatus !== HandleStatus.open) throw new ChatError(ChatCode.noSuchApplication, '该申请已被处理')
    Object.assign(application, { handleStatus: HandleStatus.handled, handleResult })
    return [group, application]
  }

  return {
    inviteUserToGroup(groupID, userIDs) {
      const group = state.group(groupID)
      const { role } = requireMember(group, ownID)
      const canAddDirectly = role >= Role.administrator || group.groupType === 'Work' || group.groupAddOpt === GroupAddOpt.automatic
      refuseUnless(canAddDirectly || group.groupAddOpt === GroupAddOpt.approval)
      const results = userIDs.map((userID) => {
        if (!state.accounts.has(userID)) return { userID, result: InviteResult.failed }
        if (group.members.has(userID)) return { userID, result: InviteResult.alreadyMember }
        return { userID, result: canAddDirectly ? InviteResult.joined : InviteResult.waits }
      })
      const joined = results.filter(({ result }) => result === InviteResult.joined).map(({ userID }) => userID)
      addMembers(state, group, ownID, joined)
      for (const { userID, result } of results) if (result === InviteResult.waits) applyToJoin(state, group, ownID, userID, '')
      return results
    },
    getGroupApplicationList: () =>
      [...state.groups.values()].filter((group) => maySeeApplications(group, ownID)).flatMap(({ applications }) => applications),
    acceptGroupApplication(key) {
      const [group, { fromUser, toUser }] = decide(key, HandleResult.accepted)
      if (!group.members.has(toUser)) addMembers(state, group, fromUser, [toUser])
    },
    refuseGroupApplication(key) {
      decide(key, HandleResult.refused)
    },
  }
}
