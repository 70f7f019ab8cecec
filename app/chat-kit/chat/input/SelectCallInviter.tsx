import { observer } from 'mobx-react-lite'
import { useMemo, useState } from 'react'
import type { Member } from '../../../platform/chat'
import { account } from '../../core/account'
import { Choice } from '../../group/members/Choice'
import { GroupMemberSearchTextField } from '../../group/members/GroupMemberSearchTextField'
import { GroupProfileMemberList } from '../../group/members/GroupProfileMemberList'
import { MemberSearch } from '../../group/members/MemberSearch'
import { showGroupPage } from '../../group/showGroupPage'
import type { KitGroup } from '../../models/KitGroup'

/** Lets the user choose whom to call. Answers their ids, or nothing where nobody is to be called. */
export async function selectCallInviter(group: KitGroup): Promise<string[] | undefined> {
  const choice = new Choice<Member>(group.present)
  let chosen: string[] | undefined
  await showGroupPage({
    name: '/selectCallInviter',
    title: () => '发起呼叫',
    content: <SelectCallInviter group={group} choice={choice} />,
    onSure: () => {
      chosen = choice.people.map(({ userID }) => userID)
      return chosen.length > 0
    },
    canCancel: true,
    belongsToChat: true,
  }).closed
  return chosen?.length ? chosen : undefined
}

const SelectCallInviter = observer(function SelectCallInviter({ group, choice }: { group: KitGroup; choice: Choice<Member> }) {
  const [search] = useState(() => new MemberSearch(group))
  const { members } = search
  const others = useMemo(() => members.filter(({ userID }) => userID !== account.userID), [members])
  return (
    <GroupProfileMemberList
      memberList={others}
      isLoading={!group.areMembersLoaded}
      choice={choice}
      customTopArea={<GroupMemberSearchTextField search={search} />}
    />
  )
})
