import { ChatCode, chat, GroupChangeType, GroupTip, type Member, type Message } from '../../platform/chat'
import { account } from '../core/account'
import { KitGroup } from './KitGroup'
import { followLooks } from './looks'

/** The groups that are shown, or were. What the service reports of them is read again at once. */
class Groups {
  private readonly known = new Map<string, KitGroup>()

  constructor() {
    account.begin((_, before) => before && this.known.clear())
    chat.onGroups({
      infoChanged: (groupID, changes) => {
        if (changes.some(({ type }) => type === GroupChangeType.owner)) this.readAgain(this.known.get(groupID))
        else void this.known.get(groupID)?.load()
      },
      membersInvited: (groupID, _operator, members) => this.lookUp(groupID, members),
      membersKicked: (groupID, _operator, members) => this.lookUp(groupID, members),
      membersEntered: this.lookUp,
      memberLeft: (groupID, member) => this.lookUp(groupID, [member]),
      dismissed: (groupID) => this.known.get(groupID)?.noteRefusal(ChatCode.groupGone),
    })
    chat.onMessages({ new: this.takeMessage })
    followLooks((looks) => {
      for (const group of this.known.values()) group.showMembersAs(looks)
    })
    chat.onSession({ connected: () => this.known.forEach(loadMissing) })
    // What happened while there was no line was not reported.
    chat.onConversations({ syncFinished: () => this.known.forEach(this.readAgain) })
  }

  of(groupID: string): KitGroup {
    const group = this.known.get(groupID) ?? new KitGroup(groupID)
    this.known.set(groupID, group)
    return group
  }

  private readAgain = (group: KitGroup | undefined) => {
    void group?.load()
    if (group?.members.length) void group.loadMembers()
  }

  /** Some have come or gone. The other members are read again only for a user who was not there, and may have missed more. */
  private lookUp = (groupID: string, members: Member[]) => {
    const group = this.known.get(groupID)
    const userIDs = members.map(({ userID }) => userID)
    if (userIDs.includes(account.userID)) return this.readAgain(group)
    void group?.loadGroupInfo()
    void group?.lookUpMembers(userIDs)
  }

  /**
   * Who became an administrator, and who may speak, is told by the group's own messages alone; what somebody calls
   * themselves there, by what they say.
   */
  private takeMessage = ({ groupID, groupTipsElem, seq, sender, nickName, nameCard, friendRemark, faceUrl }: Message) => {
    const group = groupID && this.known.get(groupID)
    if (!group) return
    if (seq) group.showMembersAs(new Map([[sender, { nickName, nameCard, friendRemark, faceUrl }]]))
    if (!groupTipsElem || !memberTips.includes(groupTipsElem.type)) return
    const { memberList } = groupTipsElem
    for (const { userID, role, muteUntil } of memberList) group.editMember(userID, { role, muteUntil })
    if (memberList.some(({ userID }) => userID === account.userID)) void group.loadGroupInfo()
  }
}

const memberTips: GroupTip[] = [GroupTip.administratorSet, GroupTip.administratorUnset, GroupTip.memberChanged]

/** What could not be had without a line. */
function loadMissing(group: KitGroup) {
  if (group.hasFailed) void group.load()
  if (group.haveMembersFailed) void group.loadMembers()
}

export const groups = new Groups()
