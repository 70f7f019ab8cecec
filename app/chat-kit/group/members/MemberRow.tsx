import type { ReactNode } from 'react'
import { type Member, Role } from '../../../platform/chat'
import { memberName } from '../../core/displayName'
import { PersonRow } from '../../widgets/PersonRow'
import type { MemberFacts } from '../GroupHost'
import styles from './MemberRow.module.css'

interface MemberRowProps {
  member: Member
  facts: MemberFacts[] | undefined
  /** Shows two labels: the role in the group, such as 群主, and `ruleName`. */
  showsRole?: boolean
  /** Shown before the member's picture, such as a check mark. */
  mark?: ReactNode
  /** Whether the row is selected. Undefined if rows are not selectable. */
  isChecked?: boolean
  onTap?: () => void
}

const roleNames: Partial<Record<Role, string>> = { [Role.owner]: '群主', [Role.administrator]: '管理员' }

/** A member of a group, with the app's data about them. */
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
