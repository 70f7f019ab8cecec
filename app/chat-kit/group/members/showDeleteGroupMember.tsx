/*
 * Lets ordinary members be ticked in a list and removed together. `createMemberSelection` and the
 * list use the same `isOrdinaryMember`, so whoever is promoted meanwhile leaves both.
 * `removeMembers` does the confirming, the request and the notice to the host.
 */
import { observer } from 'mobx-react-lite'
import type { Member } from '../../../platform/chat'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPageProps } from '../GroupHost'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { createMemberSelection, isOrdinaryMember } from './memberSelection'
import type { PersonSelection } from './PersonSelection'
import { removeMembers } from './removeMembers'

/** Lets the user choose ordinary members, and removes them from the group. */
export function showDeleteGroupMember(props: GroupPageProps) {
  const choice = createMemberSelection(props.group, isOrdinaryMember)
  showPageOrWindow({
    name: '/deleteGroupMember',
    title: () => '删除群成员',
    content: <DeleteGroupMemberPage {...props} choice={choice} />,
    sureText: '确定',
    // `people` is read on confirmation with current data; an empty array makes `removeMembers`
    // resolve to false before any dialog.
    onSure: () => removeMembers(props, choice.people),
    size: { width: 350, height: 460 },
  })
}

const DeleteGroupMemberPage = observer(function DeleteGroupMemberPage({
  group,
  host,
  choice,
}: GroupPageProps & { choice: PersonSelection<Member> }) {
  return (
    <GroupProfileMemberList
      group={group}
      memberList={group.members.filter(isOrdinaryMember)}
      choice={choice}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
