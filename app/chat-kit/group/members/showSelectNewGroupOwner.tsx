import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPart } from '../GroupHost'
import { chooseAmong, isSomebodyElse } from './memberChoice'
import { SearchedMembers } from './SearchedMembers'

export function showSelectNewGroupOwner({ group, host }: GroupPart) {
  const choice = chooseAmong(group, undefined, 1)
  showPageOrWindow({
    name: '/selectNewGroupOwner',
    title: () => '转让群主',
    content: <SearchedMembers group={group} isOffered={isSomebodyElse} choice={choice} qlyMemberList={host.qlyMemberList} />,
    onSure: async () => {
      const [chosen] = choice.people
      if (!chosen || !(await group.transferGroupOwner(chosen.userID))) return false
      host.onTransferOwner?.(chosen.userID)
      return true
    },
    canCancel: true,
  })
}
