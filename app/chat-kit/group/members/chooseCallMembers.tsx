import type { KitGroup } from '../../models/KitGroup'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import { createMemberSelection, isAnotherUser } from './memberSelection'
import { SearchableMembers } from './SearchableMembers'

/** Lets the user choose members to call. Resolves to their ids, or to undefined if nobody was chosen. */
export async function chooseCallMembers(group: KitGroup): Promise<string[] | undefined> {
  const choice = createMemberSelection(group)
  let chosenIDs: string[] | undefined
  await showPageOrWindow({
    name: '/selectCallInviter',
    title: () => '发起呼叫',
    content: <SearchableMembers group={group} isOffered={isAnotherUser} choice={choice} />,
    onSure: () => {
      chosenIDs = choice.people.map(({ userID }) => userID)
      return chosenIDs.length > 0
    },
    canCancel: true,
    hasLightBar: true,
  }).closed
  return chosenIDs?.length ? chosenIDs : undefined
}
