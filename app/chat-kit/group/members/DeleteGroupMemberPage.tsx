/*
 * Opens a page where ordinary members are ticked, then hands them to `removeMembers`. A single
 * `choice` links the two steps: the list changes it on taps and `onSure` reads it. The rows come
 * from `group.members`, so they follow a reload.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import type { Member } from '../../../platform/chat'
import type { GroupPart } from '../GroupHost'
import { showGroupPage } from '../showGroupPage'
import type { Choice } from './Choice'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { chooseAmong, isOrdinary } from './memberChoice'
import { removeMembers } from './removeMembers'

/** Lets the user choose ordinary members, and removes them from the group. */
export function showDeleteGroupMember(part: GroupPart) {
  const choice = chooseAmong(part.group, isOrdinary)
  showGroupPage({
    name: '/deleteGroupMember',
    title: () => '删除群成员',
    content: <DeleteGroupMemberPage {...part} choice={choice} />,
    sureText: '确定',
    // Read on confirmation, so the ticks at that moment count; with none, `removeMembers` resolves
    // to false without asking.
    onSure: () => removeMembers(part, choice.people),
    size: { width: 350, height: 460 },
  })
}

const DeleteGroupMemberPage = observer(function DeleteGroupMemberPage({ group, host, choice }: GroupPart & { choice: Choice<Member> }) {
  const { members } = group
  const offered = useMemo(() => members.filter(isOrdinary), [members])
  return (
    <GroupProfileMemberList memberList={offered} isLoading={!group.areMembersLoaded} choice={choice} qlyMemberList={host.qlyMemberList} />
  )
})
