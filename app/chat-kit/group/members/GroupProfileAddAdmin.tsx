/*
 * Opens a chooser for group members and reports the ticked ones to its caller, one call for each.
 * `isOffered` decides who is listed, and is also handed to `chooseAmong` for the selection. The
 * page narrows its list through a `MemberSearch`, while ticks stay in `choice`, so they outlast a
 * change of the search text.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Member } from '../../../platform/chat'
import type { GroupPart } from '../GroupHost'
import { showGroupPage } from '../showGroupPage'
import type { Choice } from './Choice'
import { GroupMemberSearchTextField } from './GroupMemberSearchTextField'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { MemberSearch } from './MemberSearch'
import { chooseAmong, isOrdinary } from './memberChoice'

interface Offer {
  title: string
  isOffered?: (member: Member) => boolean
  /** Told of each, once the user is done. */
  onSelectedMember: (member: Member) => void
}

/** Lets the user tick ordinary members of a group. */
export function showGroupProfileAddAdmin(part: GroupPart, { title, isOffered = isOrdinary, onSelectedMember }: Offer) {
  const choice = chooseAmong(part.group, isOffered)
  showGroupPage({
    name: '/chooseGroupMembers',
    title: () => title,
    content: <GroupProfileAddAdmin {...part} choice={choice} isOffered={isOffered} />,
    onSure: () => {
      // `people` is in the order of ticking; when it is empty nobody is reported, and `onSure`
      // still returns true.
      choice.people.forEach(onSelectedMember)
      return true
    },
    canCancel: true,
  })
}

interface GroupProfileAddAdminProps extends GroupPart, Required<Pick<Offer, 'isOffered'>> {
  choice: Choice<Member>
}

const GroupProfileAddAdmin = observer(function GroupProfileAddAdmin({ group, host, choice, isOffered }: GroupProfileAddAdminProps) {
  // Kept in state, so a re-render doesn't drop the text and results.
  const [search] = useState(() => new MemberSearch(group))
  return (
    <GroupProfileMemberList
      title="群成员"
      memberList={search.members.filter(isOffered)}
      isLoading={!group.areMembersLoaded}
      choice={choice}
      customTopArea={<GroupMemberSearchTextField search={search} />}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
