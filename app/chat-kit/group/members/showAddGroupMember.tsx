/*
 * Opens the user's friends as a checklist and invites the ticked ones in one request. The
 * selection is shared by the list and `onSure`. Friends already in the group are shown ticked but
 * locked.
 */
import { observer } from 'mobx-react-lite'
import type { Friend } from '../../../platform/chat'
import { friends } from '../../models/KitFriendshipViewModel'
import type { KitGroup } from '../../models/KitGroup'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { ContactList } from './ContactList'
import { PersonSelection } from './PersonSelection'

/** Lets the user invite friends into a group. */
export function showAddGroupMember(group: KitGroup) {
  // Whoever joins the group while the page is open drops out of `people` and isn't invited again.
  const choice = new PersonSelection<Friend>((friend) => (group.isMember(friend.userID) ? undefined : friend))
  showPageOrWindow({
    name: '/addGroupMember',
    title: () => '添加群成员',
    content: <AddGroupMemberPage group={group} choice={choice} />,
    // With nobody ticked this gives false without a request.
    onSure: async () => choice.people.length > 0 && (await group.inviteUserToGroup(choice.people.map(({ userID }) => userID))),
    size: { width: 350, height: 460 },
  })
}

const AddGroupMemberPage = observer(function AddGroupMemberPage({ group, choice }: { group: KitGroup; choice: PersonSelection<Friend> }) {
  return <ContactList friendList={friends.friendList} choice={choice} isMember={group.isMember} />
})
