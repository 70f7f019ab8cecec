import type { Member } from '../../../platform/chat'
import { showPageOrWindow } from '../../widgets/showPageOrWindow'
import type { GroupPart } from '../GroupHost'
import { chooseAmong, isOrdinary } from './memberChoice'
import { SearchedMembers } from './SearchedMembers'

interface Offer {
  title: string
  isOffered?: (member: Member) => boolean
  /** Told of each, once the user is done. Whoever it answers false for stays ticked, to be tried again. */
  onSelectedMember: (member: Member) => Promise<boolean>
}

/** Lets the user tick ordinary members of a group. */
export function chooseMembers({ group, host }: GroupPart, { title, isOffered = isOrdinary, onSelectedMember }: Offer) {
  const choice = chooseAmong(group, isOffered)
  showPageOrWindow({
    name: '/chooseGroupMembers',
    title: () => title,
    content: <SearchedMembers title="群成员" group={group} isOffered={isOffered} choice={choice} qlyMemberList={host.qlyMemberList} />,
    onSure: async () => (await Promise.all(choice.people.map(onSelectedMember))).every(Boolean),
    canCancel: true,
  })
}
