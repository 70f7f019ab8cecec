/*
 * Lets the user pick one other member and transfers the group to them. The list writes to
 * `choice`, `onSure` reads it and asks the group for the transfer, and the host hears of it last.
 * A search narrows the rows without touching the tick.
 */
import { observer } from 'mobx-react-lite'
import { useMemo, useState } from 'react'
import type { Member } from '../../../platform/chat'
import { account } from '../../core/account'
import type { GroupPart } from '../GroupHost'
import { showGroupPage } from '../showGroupPage'
import type { Choice } from './Choice'
import { GroupMemberSearchTextField } from './GroupMemberSearchTextField'
import { GroupProfileMemberList } from './GroupProfileMemberList'
import { MemberSearch } from './MemberSearch'
import { chooseAmong } from './memberChoice'

/** Lets the user choose one member, who then owns the group. */
export function showSelectNewGroupOwner(part: GroupPart) {
  const { group, host } = part
  // In a `Choice` limited to 1, ticking B while A is ticked adds nothing, as 1 < 1 is false; A
  // must be unticked first.
  const choice = chooseAmong(group, undefined, 1)
  showGroupPage({
    name: '/selectNewGroupOwner',
    title: () => '转让群主',
    content: <SelectNewGroupOwner {...part} choice={choice} />,
    onSure: async () => {
      const [chosen] = choice.people
      // Nobody chosen and a failed transfer both give false, and the host isn't told.
      if (!chosen || !(await group.transferGroupOwner(chosen.userID))) return false
      host.onTransferOwner?.(chosen.userID)
      return true
    },
    canCancel: true,
  })
}

const SelectNewGroupOwner = observer(function SelectNewGroupOwner({ group, host, choice }: GroupPart & { choice: Choice<Member> }) {
  const [search] = useState(() => new MemberSearch(group))
  const { members } = search
  const others = useMemo(() => members.filter(({ userID }) => userID !== account.userID), [members])
  return (
    <GroupProfileMemberList
      memberList={others}
      isLoading={!group.areMembersLoaded}
      choice={choice}
      customTopArea={<GroupMemberSearchTextField search={search} />}
      qlyMemberList={host.qlyMemberList}
    />
  )
})
