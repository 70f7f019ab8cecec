import MinusIcon from '~icons/ph/minus-circle'
import type { Member } from '../../../platform/chat'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { isWide } from '../../core/wideLayout'
import { showColumnMenu } from '../../widgets/showColumnMenu'
import type { MemberFacts } from '../GroupHost'
import { MemberRow } from '../members/MemberRow'
import styles from './management.module.css'

interface RemovableMemberProps {
  member: Member
  facts: MemberFacts[] | undefined
  remove: (member: Member) => Promise<unknown>
}

const label = '删除'

/** The row of a member who can be removed from the list, by swiping the row aside or with a right click. */
export function RemovableMember({ member, facts, remove }: RemovableMemberProps) {
  const row = <MemberRow member={member} facts={facts} />
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only the mouse has a right click
    <div
      className={styles.member}
      onContextMenu={(event) => {
        event.preventDefault()
        showColumnMenu([{ label, icon: <MinusIcon />, onClick: () => void remove(member) }], { x: event.clientX, y: event.clientY })
      }}
    >
      {isWide ? row : <SwipeRow actions={[{ label, background: 'var(--red)', onAction: () => remove(member) }]}>{row}</SwipeRow>}
    </div>
  )
}
