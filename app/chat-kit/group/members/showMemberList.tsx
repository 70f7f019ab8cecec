import { observer } from 'mobx-react-lite'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPageProps } from '../GroupHost'
import { removeMembers } from './removeMembers'
import { SearchableMembers } from './SearchableMembers'

/** Opens the list of all members, with a search. Users with permission can also remove members. */
export function showMemberList(props: GroupPageProps) {
  const { group } = props
  showPageOrWindow({
    name: '/groupMembers',
    title: () => `群成员(${group.groupInfo?.memberCount ?? group.members.length}人)`,
    content: <GroupProfileMemberListPage {...props} />,
  })
}

const GroupProfileMemberListPage = observer(function GroupProfileMemberListPage({ group, host }: GroupPageProps) {
  return (
    <SearchableMembers
      group={group}
      removeMember={group.canKickOffMember ? (member) => removeMembers({ group, host }, [member]) : undefined}
      onTapMemberItem={({ userID }) => host.onClickMemberAvatar?.(userID)}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
