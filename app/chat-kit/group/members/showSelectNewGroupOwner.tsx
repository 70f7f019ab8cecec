import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPageProps } from '../GroupHost'
import { createMemberSelection, isAnotherUser } from './memberSelection'
import { SearchableMembers } from './SearchableMembers'

export function showSelectNewGroupOwner({ group, host }: GroupPageProps) {
  const choice = createMemberSelection(group, undefined, 1)
  showPageOrWindow({
    name: '/selectNewGroupOwner',
    title: () => '转让群主',
    content: <SearchableMembers group={group} isOffered={isAnotherUser} choice={choice} qlyMemberList={host.qlyMemberList} />,
    onSure: async () => {
      const [newOwner] = choice.people
      if (!newOwner || !(await group.transferGroupOwner(newOwner.userID))) return false
      host.onTransferOwner?.(newOwner.userID)
      return true
    },
    canCancel: true,
  })
}
