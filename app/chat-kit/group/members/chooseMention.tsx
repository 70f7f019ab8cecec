/*
 * Opens a member list where a single tap chooses and closes, and turns that into a promise. The
 * tap stores the member and closes the chooser; the wait on `closed` then ends and the member is
 * returned. Closing it without a tap gives undefined.
 */
import { observer } from 'mobx-react-lite'
import { type Member, Role } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { SearchableMembers } from './SearchableMembers'

/** Lets the user choose a member to mention. In some types of groups, owners and administrators can also mention all members. */
export async function chooseMention(group: KitGroup): Promise<Member | undefined> {
  let chosenMember: Member | undefined
  const choose = (member: Member) => {
    chosenMember = member
    // `chooser` is assigned further down, which works because this runs only on a later tap.
    chooser.close()
  }
  const chooser = showPageOrWindow({
    name: '/chooseMention',
    title: () => '选择提醒人',
    content: <AtText group={group} onTapMemberItem={choose} />,
    hasLightBar: true,
  })
  await chooser.closed
  return chosenMember
}

interface AtTextProps {
  group: KitGroup
  onTapMemberItem: (member: Member) => void
}

const typesWhereAllCanBeMentioned = ['Work', 'Public', 'Meeting']

const AtText = observer(function AtText({ group, onTapMemberItem }: AtTextProps) {
  // Unknown own data counts as `Role.none`, so mentioning everyone isn't offered then.
  const isManager = (group.self?.role ?? Role.none) >= Role.administrator
  const canAtAll = isManager && typesWhereAllCanBeMentioned.includes(group.groupInfo?.groupType ?? '')
  return <SearchableMembers group={group} canAtAll={canAtAll} onTapMemberItem={onTapMemberItem} />
})
