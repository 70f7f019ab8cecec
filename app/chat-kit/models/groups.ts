import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { KitGroup } from './KitGroup'

/** The groups that are shown, or were. What the service reports of them is read again at once. */
class Groups {
  private readonly known = new Map<string, KitGroup>()

  constructor() {
    account.begin(() => this.known.clear())
    const membersChanged = (groupID: string) => {
      const group = this.known.get(groupID)
      if (!group) return
      void group.load()
      if (group.members.length) void group.loadMembers()
    }
    chat.onGroups({
      infoChanged: (groupID) => void this.known.get(groupID)?.load(),
      membersInvited: membersChanged,
      membersKicked: membersChanged,
      membersEntered: membersChanged,
      memberLeft: membersChanged,
    })
  }

  of(groupID: string): KitGroup {
    const group = this.known.get(groupID) ?? new KitGroup(groupID)
    this.known.set(groupID, group)
    return group
  }
}
export const groups = new Groups()
