import { ChatCode, chat, GroupChangeType, GroupTip, type Member, type Message } from '../../platform/chat'
import { account } from '../core/account'
import { watchProfiles } from './displayProfiles'
import { KitGroup } from './KitGroup'

/** All groups that a page has shown. Their data is reloaded when the service reports a change. */
class Groups {
  private readonly groupsByID = new Map<string, KitGroup>()

  constructor() {
    account.onChange((_, previousID) => previousID && this.groupsByID.clear())
    chat.onGroups({
      infoChanged: (groupID, changes) => {
        if (changes.some(({ type }) => type === GroupChangeType.owner)) this.reload(this.groupsByID.get(groupID))
        else void this.groupsByID.get(groupID)?.load()
      },
      membersInvited: (groupID, _operator, members) => this.updateMembers(groupID, members),
      membersKicked: (groupID, _operator, members) => this.updateMembers(groupID, members),
      membersEntered: this.updateMembers,
      memberLeft: (groupID, member) => this.updateMembers(groupID, [member]),
      dismissed: (groupID) => this.groupsByID.get(groupID)?.applyErrorCode(ChatCode.groupGone),
    })
    chat.onMessages({ new: this.handleMessage })
    watchProfiles((profiles) => {
      for (const group of this.groupsByID.values()) group.applyProfiles(profiles)
    })
    chat.onSession({ connected: () => this.groupsByID.forEach(loadMissing) })
    // Events may have been missed while the app was offline.
    chat.onConversations({ syncFinished: () => this.groupsByID.forEach(this.reload) })
  }

  of(groupID: string): KitGroup {
    const group = this.groupsByID.get(groupID) ?? new KitGroup(groupID)
    this.groupsByID.set(groupID, group)
    return group
  }

  private reload = (group: KitGroup | undefined) => {
    void group?.load()
    if (group?.members.length) void group.loadMembers()
  }

  /** Members have joined or left. If the user is one of them, reloads all, because earlier changes may have been missed. */
  private updateMembers = (groupID: string, members: Member[]) => {
    const group = this.groupsByID.get(groupID)
    const userIDs = members.map(({ userID }) => userID)
    if (userIDs.includes(account.userID)) return this.reload(group)
    void group?.loadGroupInfo()
    void group?.reloadMembers(userIDs)
  }

  /** Changes of administrators and mutes are reported only in group tips, and a new `nameCard` only with the member's next message. */
  private handleMessage = ({ groupID, groupTipsElem, seq, sender, nickName, nameCard, friendRemark, faceUrl }: Message) => {
    const group = groupID && this.groupsByID.get(groupID)
    if (!group) return
    if (seq) group.applyProfiles(new Map([[sender, { nickName, nameCard, friendRemark, faceUrl }]]))
    if (!groupTipsElem || !memberTips.includes(groupTipsElem.type)) return
    const { memberList } = groupTipsElem
    for (const { userID, role, muteUntil } of memberList) group.editMember(userID, { role, muteUntil })
    if (memberList.some(({ userID }) => userID === account.userID)) void group.loadGroupInfo()
  }
}

const memberTips: GroupTip[] = [GroupTip.administratorSet, GroupTip.administratorUnset, GroupTip.memberChanged]

/** Repeats failed requests after reconnecting. */
function loadMissing(group: KitGroup) {
  if (group.hasFailed) void group.load()
  if (group.haveMembersFailed) void group.loadMembers()
}

export const groups = new Groups()
