import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type Member, Role } from '../../../platform/chat'
import { GroupMemberSearchTextField } from '../../group/members/GroupMemberSearchTextField'
import { GroupProfileMemberList } from '../../group/members/GroupProfileMemberList'
import { MemberSearch } from '../../group/members/MemberSearch'
import { showGroupPage } from '../../group/showGroupPage'
import type { KitGroup } from '../../models/KitGroup'

/** Lets the user choose a member to mention, or all of them where they may. */
export async function chooseMention(group: KitGroup): Promise<Member | undefined> {
  let chosen: Member | undefined
  const choose = (member: Member) => {
    chosen = member
    shown.close()
  }
  const shown = showGroupPage({
    name: '/chooseMention',
    title: () => '选择提醒人',
    content: <AtText group={group} onTapMemberItem={choose} />,
    belongsToChat: true,
  })
  await shown.closed
  return chosen
}

interface AtTextProps {
  group: KitGroup
  onTapMemberItem: (member: Member) => void
}

const AtText = observer(function AtText({ group, onTapMemberItem }: AtTextProps) {
  const [search] = useState(() => new MemberSearch(group))
  return (
    <GroupProfileMemberList
      memberList={search.members}
      isLoading={!group.areMembersLoaded}
      canAtAll={(group.self?.role ?? Role.none) >= Role.administrator && !search.text}
      groupType={group.groupInfo?.groupType}
      onTapMemberItem={onTapMemberItem}
      customTopArea={<GroupMemberSearchTextField search={search} />}
    />
  )
})
