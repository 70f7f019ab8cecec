import { observer } from 'mobx-react-lite'
import type { Member } from '../../../platform/chat'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { SectionedListView } from '../../../ui/lists/SectionedListView'
import type { GroupPart } from '../GroupHost'
import { showGroupPage } from '../showGroupPage'
import { CheckBoxButton } from './CheckBoxButton'
import type { Choice } from './Choice'
import { MemberRow } from './MemberRow'
import { chooseAmong, isOrdinary } from './memberChoice'

interface Offer {
  title: string
  isOffered?: (member: Member) => boolean
  /** Told of each, once the user is done. */
  onSelectedMember: (member: Member) => void
}

/** Lets the user tick ordinary members of a group. */
export function showGroupProfileAddAdmin(part: GroupPart, { title, isOffered = isOrdinary, onSelectedMember }: Offer) {
  const choice = chooseAmong(part.group, isOffered)
  showGroupPage({
    name: '/chooseGroupMembers',
    title: () => title,
    content: <GroupProfileAddAdmin {...part} choice={choice} isOffered={isOffered} />,
    onSure: () => {
      choice.people.forEach(onSelectedMember)
      return true
    },
    canCancel: true,
  })
}

interface GroupProfileAddAdminProps extends GroupPart, Required<Pick<Offer, 'isOffered'>> {
  choice: Choice<Member>
}

const GroupProfileAddAdmin = observer(function GroupProfileAddAdmin({ group, host, choice, isOffered }: GroupProfileAddAdminProps) {
  const entries = group.members.filter(isOffered).map((item) => ({ tag: '群成员', item }))
  if (!entries.length) return <NoDataWidget text="暂无群成员" />
  return (
    <SectionedListView
      entries={entries}
      rowKey={({ userID }) => userID}
      row={(member) => <Row member={member} choice={choice} facts={host.qlyMemberList} />}
      showIndexBar={false}
    />
  )
})

const Row = observer(function Row({
  member,
  choice,
  facts,
}: {
  member: Member
  choice: Choice<Member>
  facts: GroupPart['host']['qlyMemberList']
}) {
  const isChecked = choice.has(member)
  return (
    <MemberRow
      member={member}
      facts={facts}
      mark={<CheckBoxButton checked={isChecked} />}
      isChecked={isChecked}
      onTap={() => choice.toggle(member)}
    />
  )
})
