import type { KitGroup } from '../../models/KitGroup'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { createMemberSelection, isAnotherUser } from './memberSelection'
import { SearchableMembers } from './SearchableMembers'

/** Lets the user choose members to call. Resolves to their ids, or to undefined if nobody was chosen. */
export async function selectCallInviter(group: KitGroup): Promise<string[] | undefined> {
  const choice = createMemberSelection(group)
  let chosen: string[] | undefined
  await showPageOrWindow({
    name: '/selectCallInviter',
    title: () => '发起呼叫',
    content: <SearchableMembers group={group} isOffered={isAnotherUser} choice={choice} />,
    onSure: () => {
      chosen = choice.people.map(({ userID }) => userID)
      return chosen.length > 0
    },
    canCancel: true,
    hasLightBar: true,
  }).closed
  return chosen?.length ? chosen : undefined
}
