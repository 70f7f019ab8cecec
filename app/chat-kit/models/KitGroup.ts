import { computed, observable, observableRef, observableShallow } from 'mobx'
import { showErrorToast } from '../../core/pages/toast'
import {
  ChatCode,
  type ChatResponse,
  type Conversation,
  chat,
  type Group,
  type GroupAddOpt,
  type GroupSettings,
  groupConversationID,
  InviteResult,
  type Member,
  RecvOpt,
  Role,
} from '../../platform/chat'
import { serverClock } from '../../platform/serverClock'
import { account } from '../core/account'
import { memberName } from '../core/displayName'
import { dataOf, succeeded, succeededOrShowError } from '../core/responses'
import { type DisplayProfile, hasProfileChanged } from './displayProfiles'
import { conversations } from './KitConversationViewModel'

const memberPageSize = 100
/** Ten years, so in effect until the member is unmuted. */
const muteSeconds = 315360000

/**
 * A group, shared by all pages that show it. Methods that change the group resolve to whether the service accepted the change,
 * and show an error if not.
 */
export class KitGroup {
  @observableRef accessor groupInfo: Group | null = null
  /** The user as a member. Null until loaded, and if the user is no member. */
  @observableRef accessor self: Member | null = null
  @observableShallow accessor members: Member[] = []
  /** True once all members were loaded. Users who are missing in `members` are then no members. */
  @observable accessor areMembersLoaded = false
  /** Whether the last request failed: `hasFailed` for the group, `haveMembersFailed` for its members. */
  @observable accessor hasFailed = false
  @observable accessor haveMembersFailed = false
  @observable accessor isGroupExist = true
  @observable accessor isNotAMember = false
  /** The notice that the user has written but not saved yet. */
  @observable accessor writtenNotice: string | null = null
  /** The notice that `writtenNotice` is to replace. */
  noticeBefore = ''
  /** The conversation of the group, loaded separately if the conversation list does not contain it. */
  @observableRef private accessor loadedConversation: Conversation | null = null
  private loadingMembers: Promise<void> | null = null
  private areMembersStale = false

  constructor(readonly groupID: string) {}

  @computed get conversation(): Conversation | null {
    return conversations.byID.get(groupConversationID(this.groupID)) ?? this.loadedConversation
  }

  @computed private get membersByID() {
    return new Map(this.members.map((member) => [member.userID, member]))
  }

  /** Returns the current data of a member, or undefined if they have left. */
  currentDataOf = (member: Member): Member | undefined =>
    this.membersByID.get(member.userID) ?? (this.areMembersLoaded ? undefined : member)

  isMember = (userID: string) => this.membersByID.has(userID)

  isMuted = ({ muteUntil }: Member) => serverClock.isInFuture(muteUntil)

  get canKickOffMember(): boolean {
    const { groupType = '', role = Role.none } = this.groupInfo ?? {}
    if (groupType === 'Work') return role === Role.owner
    return ['Public', 'Meeting'].includes(groupType) && role >= Role.administrator
  }

  get canInviteMember(): boolean {
    return this.groupInfo?.groupType === 'Work'
  }

  load = async () => {
    await Promise.all([this.loadGroupInfo(), this.loadSelf()])
  }

  loadGroupInfo = async () => {
    this.hasFailed = false
    const results = await dataOf(chat.getGroupsInfo([this.groupID]))
    this.hasFailed = !results
    const [result] = results ?? []
    if (!result) return
    if (result.code !== ChatCode.success) return this.applyErrorCode(result.code)
    this.groupInfo = result.info
    // The notice was saved, although the response was lost.
    if (this.writtenNotice === result.info.notification) this.writtenNotice = null
  }

  loadConversation = async () => {
    if (!this.conversation) this.loadedConversation = await dataOf(chat.getConversation(groupConversationID(this.groupID)))
  }

  /** Loads all members, page by page. A call during a load makes it run once more, because members may have changed. */
  loadMembers = (): Promise<void> => {
    this.areMembersStale = true
    this.loadingMembers ??= this.readMembers().finally(() => {
      this.loadingMembers = null
    })
    return this.loadingMembers
  }

  /** Reloads the given members, who have joined or left. If only some members are loaded yet, loads them all. */
  reloadMembers = async (userIDs: string[]) => {
    if (!this.members.length) return
    if (this.loadingMembers || !this.areMembersLoaded) return this.loadMembers()
    const currentMembers = await dataOf(chat.getGroupMembersInfo(this.groupID, userIDs))
    if (currentMembers) this.members = [...this.members.filter(({ userID }) => !userIDs.includes(userID)), ...currentMembers]
  }

  /** If the request fails, searches the loaded members. */
  searchGroupMember = async (keyword: string): Promise<Member[]> => {
    const fields = { userID: true, nickName: true, remark: true, nameCard: true }
    const membersByGroup = await dataOf(chat.searchGroupMembers({ groupIDs: [this.groupID], keywords: [keyword], ...fields }))
    if (membersByGroup) return Object.values(membersByGroup).flat()
    return this.members.filter((member) => memberName(member).toLowerCase().includes(keyword.toLowerCase()))
  }

  setGroupName = (groupName: string) => this.changeSettings({ groupName })
  setGroupAddOpt = (groupAddOpt: GroupAddOpt) => this.changeSettings({ groupAddOpt })
  setMuteAll = (isAllMuted: boolean) => this.changeSettings({ isAllMuted })

  setGroupNotification = async (notification: string) => {
    const isDone = await this.changeSettings({ notification })
    if (!isDone) this.writtenNotice ??= notification
    else if (this.writtenNotice === notification) this.writtenNotice = null
    return isDone
  }

  muteGroupMember = (userID: string, isMuted: boolean) => {
    const seconds = isMuted ? muteSeconds : 0
    return this.changeMember(userID, chat.muteGroupMember(this.groupID, userID, seconds), {
      muteUntil: isMuted ? serverClock.seconds + seconds : 0,
    })
  }

  setMemberRole = (userID: string, role: typeof Role.administrator | typeof Role.member) =>
    this.changeMember(userID, chat.setGroupMemberRole(this.groupID, userID, role), { role })

  setNameCard = (nameCard: string) =>
    this.changeMember(account.userID, chat.setGroupMemberInfo(this.groupID, account.userID, nameCard), { nameCard })

  kickOffMember = async (userIDs: string[]) => {
    const isDone = succeededOrShowError(await chat.kickGroupMember(this.groupID, userIDs))
    if (isDone) this.members = this.members.filter(({ userID }) => !userIDs.includes(userID))
    return isDone
  }

  inviteUserToGroup = async (userIDs: string[]) => {
    const response = await chat.inviteUserToGroup(this.groupID, userIDs)
    if (!succeededOrShowError(response)) return false
    const hasFailedInvite = response.data?.some(({ result }) => result === InviteResult.failed)
    return !hasFailedInvite || showErrorToast('有好友未能加入群聊')
  }

  transferGroupOwner = async (userID: string) => {
    const isDone = succeededOrShowError(await chat.transferGroupOwner(this.groupID, userID))
    if (isDone) await this.load()
    return isDone
  }

  quitGroup = async () => {
    const isDone = succeededOrShowError(await chat.quitGroup(this.groupID))
    if (isDone) this.applyErrorCode(ChatCode.notMember)
    return isDone
  }

  dismissGroup = async () => {
    const isDone = succeededOrShowError(await chat.dismissGroup(this.groupID))
    if (isDone) this.applyErrorCode(ChatCode.groupGone)
    return isDone
  }

  setMessageDisturb = async (isSilent: boolean) =>
    succeededOrShowError(await chat.setGroupReceiveOpt(this.groupID, isSilent ? RecvOpt.silent : RecvOpt.notify))

  pinnedConversation = async (isPinned: boolean) =>
    succeededOrShowError(await chat.pinConversation(groupConversationID(this.groupID), isPinned))

  editMember(userID: string, changes: Partial<Member>) {
    this.members = this.members.map((member) => (member.userID === userID ? { ...member, ...changes } : member))
    if (this.self?.userID === userID) this.self = { ...this.self, ...changes }
  }

  applyProfiles(profiles: Map<string, DisplayProfile>) {
    for (const member of this.members) {
      const newProfile = profiles.get(member.userID)
      if (newProfile && hasProfileChanged(member, newProfile)) this.editMember(member.userID, newProfile)
    }
  }

  applyErrorCode(code: number) {
    if (code === ChatCode.noSuchGroup || code === ChatCode.groupGone) this.isGroupExist = false
    if (code === ChatCode.notMember) this.isNotAMember = true
  }

  /** Shows the new settings at once, and undoes them if the service refuses. */
  private async changeSettings(changes: Omit<GroupSettings, 'groupID' | 'groupType'>) {
    const previousInfo = this.groupInfo
    if (!previousInfo) return false
    const { groupID, groupType } = previousInfo
    this.groupInfo = { ...previousInfo, ...changes }
    const isDone = succeededOrShowError(await chat.setGroupInfo({ groupID, groupType, ...changes }))
    if (!isDone) {
      const previousValues = Object.fromEntries(Object.keys(changes).map((name) => [name, previousInfo[name as keyof Group]]))
      this.groupInfo = { ...this.groupInfo, ...previousValues } as Group
      void this.loadGroupInfo() // the service may have saved the changes, and only the response was lost
    }
    return isDone
  }

  private async changeMember(userID: string, request: Promise<ChatResponse>, changes: Partial<Member>) {
    const isDone = succeededOrShowError(await request)
    if (isDone) this.editMember(userID, changes)
    return isDone
  }

  private loadSelf = async () => {
    const response = await chat.getGroupMembersInfo(this.groupID, [account.userID])
    if (!succeeded(response)) return this.applyErrorCode(response.code)
    this.self = response.data?.find(({ userID }) => userID === account.userID) ?? null
    this.isNotAMember = !this.self
  }

  private async readMembers() {
    while (this.areMembersStale) {
      this.areMembersStale = this.haveMembersFailed = false
      const members = new Map<string, Member>()
      let nextSeq = '0'
      do {
        const response = await chat.getGroupMemberList(this.groupID, 'all', nextSeq, memberPageSize, 0)
        if (!succeeded(response) || !response.data) {
          this.haveMembersFailed = true
          return this.applyErrorCode(response.code)
        }
        for (const member of response.data.members) members.set(member.userID, member)
        nextSeq = response.data.nextSeq
        // On the first load, each page shows at once. Later, the old list stays until the new one is complete.
        if (this.members.length < members.size) this.members = [...members.values()]
      } while (nextSeq && nextSeq !== '0')
      this.members = [...members.values()]
      this.areMembersLoaded = true
      this.self = members.get(account.userID) ?? this.self
    }
  }
}
