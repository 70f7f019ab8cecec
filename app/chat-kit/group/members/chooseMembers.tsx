import type { Member } from '../../../platform/chat'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPageProps } from '../GroupHost'
import { createMemberSelection, isOrdinaryMember } from './memberSelection'
import { SearchableMembers } from './SearchableMembers'

interface ChooserOptions {
  title: string
  isOffered?: (member: Member) => boolean
  /** Called for each selected member after confirmation. Resolve to false to keep the member selected for another attempt. */
  onSelectedMember: (member: Member) => Promise<boolean>
}

/** Lets the user select ordinary members of a group. */
export function chooseMembers({ group, host }: GroupPageProps, { title, isOffered = isOrdinaryMember, onSelectedMember }: ChooserOptions) {
  const choice = createMemberSelection(group, isOffered)
  showPageOrWindow({
    name: '/chooseGroupMembers',
    title: () => title,
    content: <SearchableMembers title="群成员" group={group} isOffered={isOffered} choice={choice} qlyMemberList={host.qlyMemberList} />,
    onSure: async () => (await Promise.all(choice.people.map(onSelectedMember))).every(Boolean),
    canCancel: true,
  })
}
