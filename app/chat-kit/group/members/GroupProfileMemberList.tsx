/*
 * Shows members of a group as a list, either under one title in the given order or in sections by
 * first letter. Props meant for rows travel on to `Row`, which decides from them whether a member
 * is selectable, tappable or can be swiped away. When there are no entries, the cases are tested
 * in order: a failed load offers another try, an unfinished load or missing pinyin data shows a
 * skeleton, and only then does the text about having no members appear.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useMemo } from 'react'
import { type Member, Role } from '../../../platform/chat'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { ResultsWhileTyping } from '../../../ui/lists/ResultsWhileTyping'
import { SectionedListView } from '../../../ui/lists/SectionedListView'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { groupByFirstLetter, usePinyin } from '../../../ui/lists/sections'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { memberName } from '../../core/displayName'
import { isWide } from '../../core/wideLayout'
import type { KitGroup } from '../../models/KitGroup'
import type { MemberFacts } from '../GroupHost'
import { CheckBoxButton } from './CheckBoxButton'
import { everyoneMember } from './everyoneMember'
import styles from './GroupProfileMemberList.module.css'
import { MemberRow } from './MemberRow'
import type { PersonSelection } from './PersonSelection'

export interface GroupProfileMemberListProps {
  group: KitGroup
  /** The members to show. */
  memberList: Member[]
  /** Makes the rows selectable. */
  choice?: PersonSelection<Member>
  /** Adds a delete action to the rows of ordinary members. */
  removeMember?: (member: Member) => Promise<unknown>
  onTapMemberItem?: (member: Member) => void
  /** Shows "所有人" at the top. */
  canAtAll?: boolean
  /** Shows all members below this title, in the given order. */
  title?: string
  /** Shown above the list. Does not scroll with the rows. */
  customTopArea?: ReactNode
  qlyMemberList?: MemberFacts[]
}

const sectionTitle = (tag: string) => (tag === '@' ? '群主、管理员' : tag)

/** Members of a group from A to Z, after the owner and the administrators. */
export const GroupProfileMemberList = observer(function GroupProfileMemberList(props: GroupProfileMemberListProps) {
  const { group, memberList, canAtAll, title, customTopArea, ...rowProps } = props
  const isReady = usePinyin()
  const entries = useMemo(() => {
    // Needs no pinyin, so a titled list can appear at once. It returns before `canAtAll` is looked
    // at.
    if (title) return memberList.map((item) => ({ tag: title, item }))
    if (!isReady) return []
    // Compares roles by rank, so it relies on the owner's value in `Role` being no lower than the
    // administrator's.
    const sections = groupByFirstLetter(memberList, memberName, ({ role }) => role >= Role.administrator)
    // Added after grouping, as the pseudo member has to come first and not under a letter.
    return canAtAll ? [{ tag: '', item: everyoneMember }, ...sections] : sections
  }, [memberList, isReady, canAtAll, title])
  return (
    <div className={styles.whole}>
      {customTopArea}
      <ResultsWhileTyping className={styles.list}>
        {entries.length > 0 ? (
          <SectionedListView
            entries={entries}
            rowKey={({ userID }) => userID}
            row={(member) => <Row member={member} {...rowProps} />}
            sectionTitle={sectionTitle}
            showIndexBar={!isWide && !title}
          />
        ) : group.haveMembersFailed ? (
          <TryAgain onTap={group.loadMembers} />
        ) : !group.areMembersLoaded || !isReady ? (
          <Skeleton />
        ) : (
          <NoDataWidget text="暂无群成员" />
        )}
      </ResultsWhileTyping>
    </div>
  )
})

interface RowProps extends Pick<GroupProfileMemberListProps, 'choice' | 'removeMember' | 'onTapMemberItem' | 'qlyMemberList'> {
  member: Member
}

const Row = observer(function Row({ member, choice, removeMember, onTapMemberItem, qlyMemberList }: RowProps) {
  // Undefined without a `choice`, false for an unticked member. The difference matters below:
  // false still draws a check box, undefined draws none.
  const isChecked = choice?.has(member)
  const handleTap = () => {
    // Both may be given; the callback runs before the selection changes.
    onTapMemberItem?.(member)
    choice?.toggle(member)
  }
  const row = (
    <MemberRow
      member={member}
      facts={qlyMemberList}
      showsRole
      mark={isChecked !== undefined && <CheckBoxButton checked={isChecked} />}
      isChecked={isChecked}
      onTap={handleTap}
    />
  )
  // Owners, administrators and the pseudo member, whose role is `Role.none`, get no delete action.
  if (!removeMember || member.role !== Role.member) return row
  return <SwipeRow actions={[{ label: '删除', background: 'var(--red)', onAction: () => removeMember(member) }]}>{row}</SwipeRow>
})
