import { observable, observableRef, observableShallow } from 'mobx'
import { ChatCode, chat, type Group, type Member } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf, succeeded } from '../core/answers'

const memberPage = 100

/** A group as everybody who shows it sees it: its information, its members, and one's own place among them. */
export class KitGroup {
  @observableRef accessor groupInfo: Group | null = null
  /** One's own membership; null until it is known, and for one who is no member. */
  @observableRef accessor self: Member | null = null
  @observableShallow accessor members: Member[] = []
  @observable accessor isGroupExist = true
  @observable accessor isNotAMember = false
  private loadingMembers: Promise<void> | null = null
  private areMembersOld = false

  constructor(readonly groupID: string) {}

  load = async () => {
    await Promise.all([this.loadGroupInfo(), this.loadSelf()])
  }

  loadGroupInfo = async () => {
    const [result] = (await dataOf(chat.getGroupsInfo([this.groupID]))) ?? []
    if (result?.code === ChatCode.success) this.groupInfo = result.info
    else if (result) this.noteRefusal(result.code)
  }

  /** All members, page by page. One load at a time: what changes meanwhile is read once more behind it. */
  loadMembers = (): Promise<void> => {
    this.areMembersOld = true
    this.loadingMembers ??= this.readMembers().finally(() => {
      this.loadingMembers = null
    })
    return this.loadingMembers
  }

  editMember(userID: string, changes: Partial<Member>) {
    this.members = this.members.map((member) => (member.userID === userID ? { ...member, ...changes } : member))
    if (this.self?.userID === userID) this.self = { ...this.self, ...changes }
  }

  noteRefusal(code: number) {
    if (code === ChatCode.noSuchGroup || code === ChatCode.groupGone) this.isGroupExist = false
    if (code === ChatCode.notMember) this.isNotAMember = true
  }

  private loadSelf = async () => {
    const answer = await chat.getGroupMembersInfo(this.groupID, [account.userID])
    if (!succeeded(answer)) return this.noteRefusal(answer.code)
    this.self = answer.data?.find(({ userID }) => userID === account.userID) ?? null
    this.isNotAMember = !this.self
  }

  private async readMembers() {
    while (this.areMembersOld) {
      this.areMembersOld = false
      const members = new Map<string, Member>()
      let nextSeq = '0'
      do {
        const answer = await chat.getGroupMemberList(this.groupID, 'all', nextSeq, memberPage, 0)
        if (!succeeded(answer) || !answer.data) return this.noteRefusal(answer.code)
        for (const member of answer.data.members) members.set(member.userID, member)
        nextSeq = answer.data.nextSeq
        // The first ones show at once; a list that is there stays until the new one is whole.
        if (this.members.length < members.size) this.members = [...members.values()]
      } while (nextSeq && nextSeq !== '0')
      this.members = [...members.values()]
      this.self = members.get(account.userID) ?? this.self
    }
  }
}
