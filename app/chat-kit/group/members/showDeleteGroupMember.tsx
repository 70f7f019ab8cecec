import { observer } from 'mobx-react-lite'
import type { Member } from '../../../platform/chat'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPageProps } from '../GroupHost'
import type { Choice } from './Choice'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { createMemberChoice, isOrdinaryMember } from './memberChoice'
import { removeMembers } from './removeMembers'

/** Lets the user choose ordinary members, and removes them from the group. */
export function showDeleteGroupMember(part: GroupPageProps) {
  const choice = createMemberChoice(part.group, isOrdinaryMember)
  showPageOrWindow({
    name: '/deleteGroupMember',
    title: () => '删除群成员',
    content: <DeleteGroupMemberPage {...part} choice={choice} />,
    sureText: '确定',
    onSure: () => removeMembers(part, choice.people),
    size: { width: 350, height: 460 },
  })
}

const DeleteGroupMemberPage = observer(function DeleteGroupMemberPage({
  group,
  host,
  choice,
}: GroupPageProps & { choice: Choice<Member> }) {
  return (
    <GroupProfileMemberList
      group={group}
      memberList={group.members.filter(isOrdinaryMember)}
      choice={choice}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
