/*
 * Puts a search field above `GroupProfileMemberList` and feeds the list what the search finds.
 * Typed text goes to a `MemberSearch`, whose `members` are narrowed by `isOffered` before they
 * reach the list. While there is text, the row for everyone is withheld, as it isn't a search
 * result.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Member } from '../../../platform/chat'
import { GroupMemberSearchTextField } from './GroupMemberSearchTextField'
import { GroupProfileMemberList, type GroupProfileMemberListProps } from './GroupProfileMemberList'
import { MemberSearch } from './MemberSearch'

interface SearchableMembersProps extends Omit<GroupProfileMemberListProps, 'memberList' | 'customTopArea'> {
  /** Only members for whom this returns true are shown. */
  isOffered?: (member: Member) => boolean
}

/** The members of a group, with a search field above. */
export const SearchableMembers = observer(function SearchableMembers({ group, isOffered, canAtAll, ...listProps }: SearchableMembersProps) {
  // One search for the component's lifetime; it stays with the first `group`.
  const [search] = useState(() => new MemberSearch(group))
  const { members } = search
  return (
    <GroupProfileMemberList
      {...listProps}
      group={group}
      memberList={isOffered ? members.filter(isOffered) : members}
      canAtAll={canAtAll && !search.text}
      customTopArea={<GroupMemberSearchTextField search={search} />}
    />
  )
})
