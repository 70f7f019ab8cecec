/*
 * Shows the members of a group on a page with a search field, and wires taps to the host and
 * removals to `removeMembers`. The delete action is passed on only if `group.canKickOffMember`
 * holds, and then acts on one member at a time. `MemberSearch` supplies the rows.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { GroupPart } from '../GroupHost'
import { showGroupPage } from '../showGroupPage'
import { GroupMemberSearchTextField } from './GroupMemberSearchTextField'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { MemberSearch } from './MemberSearch'
import { removeMembers } from './removeMembers'

/** All members of a group, to be searched, and removed by those who may. */
export function showMemberList(part: GroupPart) {
  const { group } = part
  showGroupPage({
    name: '/groupMembers',
    // Falls back to the number of loaded members without group info: with 50 of them the title
    // says 50.
    title: () => `群成员(${group.groupInfo?.memberCount ?? group.members.length}人)`,
    content: <GroupProfileMemberListPage {...part} />,
  })
}

const GroupProfileMemberListPage = observer(function GroupProfileMemberListPage({ group, host }: GroupPart) {
  const [search] = useState(() => new MemberSearch(group))
  return (
    <GroupProfileMemberList
      memberList={search.members}
      isLoading={!group.areMembersLoaded}
      customTopArea={<GroupMemberSearchTextField search={search} />}
      removeMember={group.canKickOffMember ? (member) => removeMembers({ group, host }, [member]) : undefined}
      onTapMemberItem={({ userID }) => host.onClickMemberAvatar?.(userID)}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
