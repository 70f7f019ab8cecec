import { computed, observable, observableRef, observableShallow } from 'mobx'
import { refuse } from '../../core/pages/toast'
import {
  type ChatAnswer,
  ChatCode,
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
import { accepted, dataOf, succeeded } from '../core/answers'
import { memberName } from '../core/displayName'
import { conversations } from './KitConversationViewModel'
import { isChanged, type Looks } from './looks'

const memberPage = 100
/** Ten years: until somebody lifts it. */
const muteSeconds = 315360000

/**
 * A group as everybody who shows it sees it: its information, its members, and one's own place among them. What changes it
 * answers whether the service has accepted that, and tells the user why not.
 */
export class KitGroup {
  @observableRef accessor groupInfo: Group | null = null
  /** One's own membership; null until it is known, and for one who is no member. */
  @observableRef accessor self: Member | null = null
  @observableShallow accessor members: Member[] = []
  /** All of them have been read once, so that who is missing is no member. */
  @observable accessor areMembersLoaded = false
  /** The service did not answer when it was asked last: about the group, and about its members. */
  @observable accessor hasFailed = false
  @observable accessor haveMembersFailed = false
  @observable accessor isGroupExist = true
  @observable accessor isNotAMember = false
  /** What the user has written as its notice and not saved yet. */
  @observable accessor writtenNotice: string | null = null
  /** The notice that it is to replace. */
  noticeBefore = ''
  /** As it was when the list of conversations did not hold it. */
  @observableRef private accessor ownConversation: Conversation | null = null
  private loadingMembers: Promise<void> | null = null
  private areMembersOld = false

  constructor(readonly groupID: string) {}

  @computed get conversation(): Conversation | null {
    return conversations.known.get(groupConversationID(this.groupID)) ?? this.ownConversation
  }

  @computed private get membersByID() {
    return new Map(this.members.map((member) => [member.userID, member]))
  }

  /** A member as they are now; nothing for one who has gone. */
  present = (member: Member): Member | undefined => this.membersByID.get(member.userID) ?? (this.areMembersLoaded ? undefined : member)

  isMember = (userID: string) => this.membersByID.has(userID)

  isMuted = ({ muteUntil }: Member) => serverClock.isAhead(muteUntil)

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
    if (result.code !== ChatCode.success) return this.noteRefusal(result.code)
    this.groupInfo = result.info
    // It was saved after all, though no answer came.
    if (this.writtenNotice === result.info.notification) this.writtenNotice = null
  }

  loadConversation = async () => {
    if (!this.conversation) this.ownConversation = await dataOf(chat.getConversation(groupConversationID(this.groupID)))
  }

  /** All members, page by page. One load at a time: what changes meanwhile is read once more behind it. */
  loadMembers = (): Promise<void> => {
    this.areMembersOld = true
    this.loadingMembers ??= this.readMembers().finally(() => {
      this.loadingMembers = null
    })
    return this.loadingMembers
  }

  /** Reads again only those who have come or gone, where all are known. */
  lookUpMembers = async (userIDs: string[]) => {
    if (!this.members.length) return
    if (this.loadingMembers || !this.areMembersLoaded) return this.loadMembers()
    const present = await dataOf(chat.getGroupMembersInfo(this.groupID, userIDs))
    if (present) this.members = [...this.members.filter(({ userID }) => !userIDs.includes(userID)), ...present]
  }

  /** Without the service, those members are found who are loaded. */
  searchGroupMember = async (keyword: string): Promise<Member[]> => {
    const fields = { userID: true, nickName: true, remark: true, nameCard: true }
    const found = await dataOf(chat.searchGroupMembers({ groupIDs: [this.groupID], keywords: [keyword], ...fields }))
    if (found) return Object.values(found).flat()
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
    const isDone = accepted(await chat.kickGroupMember(this.groupID, userIDs))
    if (isDone) this.members = this.members.filter(({ userID }) => !userIDs.includes(userID))
    return isDone
  }

  inviteUserToGroup = async (userIDs: string[]) => {
    const answer = await chat.inviteUserToGroup(this.groupID, userIDs)
    if (!accepted(answer)) return false
    const isLeftOut = answer.data?.some(({ result }) => result === InviteResult.failed)
    return !isLeftOut || refuse('有好友未能加入群聊')
  }

  transferGroupOwner = async (userID: string) => {
    const isDone = accepted(await chat.transferGroupOwner(this.groupID, userID))
    if (isDone) await this.load()
    return isDone
  }

  quitGroup = async () => {
    const isDone = accepted(await chat.quitGroup(this.groupID))
    if (isDone) this.noteRefusal(ChatCode.notMember)
    return isDone
  }

  dismissGroup = async () => {
    const isDone = accepted(await chat.dismissGroup(this.groupID))
    if (isDone) this.noteRefusal(ChatCode.groupGone)
    return isDone
  }

  setMessageDisturb = async (isSilent: boolean) =>
    accepted(await chat.setGroupReceiveOpt(this.groupID, isSilent ? RecvOpt.silent : RecvOpt.notify))

  pinnedConversation = async (isPinned: boolean) => accepted(await chat.pinConversation(groupConversationID(this.groupID), isPinned))

  editMember(userID: string, changes: Partial<Member>) {
    this.members = this.members.map((member) => (member.userID === userID ? { ...member, ...changes } : member))
    if (this.self?.userID === userID) this.self = { ...this.self, ...changes }
  }

  showMembersAs(looks: Map<string, Looks>) {
    for (const member of this.members) {
      const now = looks.get(member.userID)
      if (now && isChanged(member, now)) this.editMember(member.userID, now)
    }
  }

  noteRefusal(code: number) {
    if (code === ChatCode.noSuchGroup || code === ChatCode.groupGone) this.isGroupExist = false
    if (code === ChatCode.notMember) this.isNotAMember = true
  }

  /** The new settings show at once; what the service refuses is undone. */
  private async changeSettings(changes: Omit<GroupSettings, 'groupID' | 'groupType'>) {
    const before = this.groupInfo
    if (!before) return false
    const { groupID, groupType } = before
    this.groupInfo = { ...before, ...changes }
    const isDone = accepted(await chat.setGroupInfo({ groupID, groupType, ...changes }))
    if (!isDone) {
      const earlier = Object.fromEntries(Object.keys(changes).map((name) => [name, before[name as keyof Group]]))
      this.groupInfo = { ...this.groupInfo, ...earlier } as Group
      void this.loadGroupInfo() // the answer alone may have been lost
    }
    return isDone
  }

  private async changeMember(userID: string, asked: Promise<ChatAnswer>, changes: Partial<Member>) {
    const isDone = accepted(await asked)
    if (isDone) this.editMember(userID, changes)
    return isDone
  }

  private loadSelf = async () => {
    const answer = await chat.getGroupMembersInfo(this.groupID, [account.userID])
    if (!succeeded(answer)) return this.noteRefusal(answer.code)
    this.self = answer.data?.find(({ userID }) => userID === account.userID) ?? null
    this.isNotAMember = !this.self
  }

  private async readMembers() {
    while (this.areMembersOld) {
      this.areMembersOld = this.haveMembersFailed = false
      const members = new Map<string, Member>()
      let nextSeq = '0'
      do {
        const answer = await chat.getGroupMemberList(this.groupID, 'all', nextSeq, memberPage, 0)
        if (!succeeded(answer) || !answer.data) {
          this.haveMembersFailed = true
          return this.noteRefusal(answer.code)
        }
        for (const member of answer.data.members) members.set(member.userID, member)
        nextSeq = answer.data.nextSeq
        // The first ones show at once; a list that is there stays until the new one is whole.
        if (this.members.length < members.size) this.members = [...members.values()]
      } while (nextSeq && nextSeq !== '0')
      this.members = [...members.values()]
      this.areMembersLoaded = true
      this.self = members.get(account.userID) ?? this.self
    }
  }
}
