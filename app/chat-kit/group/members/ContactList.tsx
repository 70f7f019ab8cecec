/*
 * Draws friends in alphabetical sections with a check mark on the rows, and turns taps into
 * changes of a shared `PersonSelection`. The grouping waits for the pinyin data, while the rows
 * read the selection and the membership themselves. As they are observers, a tap can redraw a row
 * without the list being grouped again.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import type { Friend } from '../../../platform/chat'
import { SectionedListView } from '../../../ui/lists/SectionedListView'
import { groupByFirstLetter, usePinyin } from '../../../ui/lists/sections'
import { isWide } from '../../core/wideLayout'
import { PersonRow } from '../../widgets/PersonRow'
import { CheckBoxButton } from './CheckBoxButton'
import type { PersonSelection } from './PersonSelection'

interface ContactListProps {
  friendList: Friend[]
  choice: PersonSelection<Friend>
  /** Members of the group are shown as selected, and can't be deselected. */
  isMember: (userID: string) => boolean
}

/**
 * The first non-empty name wins: without a remark, the nickname 'Ann' gives 'Ann'. It serves the
 * sections too, so a friend stands under the letter of the name shown.
 */
const friendName = ({ friendRemark, profile, userID }: Friend) => friendRemark || profile.nickName || userID

/** The user's friends from A to Z, with checkboxes. */
export const ContactList = observer(function ContactList({ friendList, choice, isMember }: ContactListProps) {
  const isReady = usePinyin()
  const entries = useMemo(() => (isReady ? groupByFirstLetter(friendList, friendName) : []), [friendList, isReady])
  return (
    <SectionedListView
      entries={entries}
      rowKey={({ userID }) => userID}
      row={(friend) => <Row friend={friend} choice={choice} isMember={isMember} />}
      showIndexBar={!isWide}
    />
  )
})

const Row = observer(function Row({ friend, choice, isMember }: Omit<ContactListProps, 'friendList'> & { friend: Friend }) {
  const isGroupMember = isMember(friend.userID)
  // Members of the group look ticked without being in `choice`.
  const isChecked = isGroupMember || choice.has(friend)
  return (
    <PersonRow
      faceUrl={friend.profile.faceUrl}
      name={friendName(friend)}
      before={<CheckBoxButton checked={isChecked} disabled={isGroupMember} />}
      isChecked={isChecked}
      disabled={isGroupMember}
      onTap={() => choice.toggle(friend)}
    />
  )
})
