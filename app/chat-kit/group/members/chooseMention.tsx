import { observer } from 'mobx-react-lite'
import { type Member, Role } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { SearchableMembers } from './SearchableMembers'

/** Lets the user choose a member to mention, or all members if they may. */
export async function chooseMention(group: KitGroup): Promise<Member | undefined> {
  let chosen: Member | undefined
  const choose = (member: Member) => {
    chosen = member
    shown.close()
  }
  const shown = showPageOrWindow({
    name: '/chooseMention',
    title: () => '选择提醒人',
    content: <AtText group={group} onTapMemberItem={choose} />,
    hasLightBar: true,
  })
  await shown.closed
  return chosen
}

interface AtTextProps {
  group: KitGroup
  onTapMemberItem: (member: Member) => void
}

const typesWithAll = ['Work', 'Public', 'Meeting']

const AtText = observer(function AtText({ group, onTapMemberItem }: AtTextProps) {
  const isLeading = (group.self?.role ?? Role.none) >= Role.administrator
  const canAtAll = isLeading && typesWithAll.includes(group.groupInfo?.groupType ?? '')
  return <SearchableMembers group={group} canAtAll={canAtAll} onTapMemberItem={onTapMemberItem} />
})
