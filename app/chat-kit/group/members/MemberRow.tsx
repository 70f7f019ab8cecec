import type { ReactNode } from 'react'
import { type Member, Role } from '../../../platform/chat'
import { memberName } from '../../core/displayName'
import { PersonRow } from '../../widgets/PersonRow'
import type { MemberFacts } from '../GroupHost'
import styles from './MemberRow.module.css'

interface MemberRowProps {
  member: Member
  /** What the app knows of the members. */
  facts: MemberFacts[] | undefined
  /** Tells who leads the group, and what the app calls the member. */
  showsRole?: boolean
  /** Before the picture. */
  mark?: ReactNode
  /** Whether the row is ticked, where rows can be. */
  isChecked?: boolean
  onTap?: () => void
}

const roleNames: Partial<Record<Role, string>> = { [Role.owner]: '群主', [Role.administrator]: '管理员' }

/** A member of a group, and what the app knows of them. */
export function MemberRow({ member, facts, showsRole, mark, isChecked, onTap }: MemberRowProps) {
  const { ruleName, mobile, cityAgentName } = facts?.find(({ userImNo }) => userImNo === member.userID) ?? {}
  const roles = showsRole && (
    <>
      {roleNames[member.role] && <span className={styles.role}>{roleNames[member.role]}</span>}
      {ruleName && <span className={styles.rule}>{ruleName}</span>}
    </>
  )
  return (
    <PersonRow faceUrl={member.faceUrl} name={memberName(member)} marks={roles} before={mark} isChecked={isChecked} onTap={onTap}>
      {(mobile || cityAgentName) && (
        <span className={styles.facts}>
          {mobile && <span>{mobile}</span>}
          {cityAgentName && <span className={styles.company}>{cityAgentName}</span>}
        </span>
      )}
    </PersonRow>
  )
}
