import { observer } from 'mobx-react-lite'
import SearchIcon from '~icons/ph/magnifying-glass'
import MinusIcon from '~icons/ph/minus'
import PlusIcon from '~icons/ph/plus'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { CardRow } from '../../../ui/forms/RowCard'
import { nameOutsideGroup } from '../../core/displayName'
import { isWide } from '../../core/wideLayout'
import { Avatar } from '../../widgets/Avatar'
import type { GroupPageProps } from '../GroupHost'
import { showAddGroupMember } from '../members/showAddGroupMember'
import { showDeleteGroupMember } from '../members/showDeleteGroupMember'
import { showMemberList } from '../members/showMemberList'
import styles from './GroupMemberTile.module.css'

/** The first members of a group, with buttons to add, remove and show all members. */
export const GroupMemberTile = observer(function GroupMemberTile({ group, host }: GroupPageProps) {
  const { members } = group
  const maxShown = isWide ? 7 - Number(group.canInviteMember) - Number(group.canKickOffMember) : 8
  const showAll = () => showMemberList({ group, host })
  const add = () => (isWide ? showAddGroupMember(group) : host.onClickAddMember?.(members))
  return (
    <>
      <CardRow title="群成员" subWidget={`${group.groupInfo?.memberCount ?? 0}人`} onTap={showAll} />
      {isWide && <CustomButton kind="secondary" text="搜索" leftWidget={<SearchIcon />} className={styles.search} onTap={showAll} />}
      <div className={styles.members}>
        {members.slice(0, maxShown).map((member) => (
          <button
            key={member.userID}
            type="button"
            className={styles.member}
            aria-label={nameOutsideGroup(member)}
            onClick={({ clientX, clientY }) => host.onClickMemberAvatar?.(member.userID, { x: clientX, y: clientY })}
          >
            <Avatar faceUrl={member.faceUrl} size={46} borderRadius={isWide ? 23 : undefined} />
            {!isWide && <span className={styles.name}>{nameOutsideGroup(member)}</span>}
          </button>
        ))}
        <button type="button" className={styles.change} aria-label="添加群成员" onClick={add}>
          <PlusIcon />
        </button>
        {host.canDeleteMember && (
          <button type="button" className={styles.change} aria-label="删除群成员" onClick={() => showDeleteGroupMember({ group, host })}>
            <MinusIcon />
          </button>
        )}
      </div>
      {members.length > maxShown && <CustomButton kind="plain" text="查看更多群成员" className={styles.more} onTap={showAll} />}
    </>
  )
})
