/*
 * Joins three things: a search over `group`, an optional filter and the list that draws the
 * outcome. Without text the whole group passes through the filter; with text the results do, once
 * they have arrived. `canAtAll` is dropped as soon as anything is typed, before the delayed search
 * answers.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Member } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'
import { GroupMemberSearchTextField } from './GroupMemberSearchTextField'
import { GroupProfileMemberList, type GroupProfileMemberListProps } from './GroupProfileMemberList'
import { MemberSearch } from './MemberSearch'

interface SearchedMembersProps extends Omit<GroupProfileMemberListProps, 'memberList' | 'isLoading' | 'customTopArea'> {
  group: KitGroup
  /** Only those of whom it holds are shown. */
  isOffered?: (member: Member) => boolean
}

/** The members of a group, below a field that finds them by name. */
export const SearchedMembers = observer(function SearchedMembers({ group, isOffered, canAtAll, ...list }: SearchedMembersProps) {
  // Made by the initializer on the first render, so typed text survives later ones.
  const [search] = useState(() => new MemberSearch(group))
  const { members } = search
  return (
    <GroupProfileMemberList
      {...list}
      memberList={isOffered ? members.filter(isOffered) : members}
      isLoading={!group.areMembersLoaded}
      canAtAll={canAtAll && !search.text}
      customTopArea={<GroupMemberSearchTextField search={search} />}
    />
  )
})
