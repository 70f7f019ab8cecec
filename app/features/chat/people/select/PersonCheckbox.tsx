import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { CheckBoxButton } from '../../../../chat-kit/group/members/CheckBoxButton'
import { useController } from '../../../../core/pages/NavigatorView'
import styles from './PersonCheckbox.module.css'
import { SelectPersonController } from './SelectPersonController'

interface PersonCheckboxProps {
  userID: string | null
  name: string | null
  height: number
  /** Shown before the name. */
  children?: ReactNode
}

/** A person with a checkbox. It is disabled for members of the group, and for people without a chat account. */
export const PersonCheckbox = observer(function PersonCheckbox({ userID, name, height, children }: PersonCheckboxProps) {
  const { choice, isMember } = useController(SelectPersonController)
  const person = { userID: userID ?? '', nickName: name ?? '' }
  const isGroupMember = isMember(person.userID)
  const isChecked = isGroupMember || choice.has(person)
  return (
    // biome-ignore lint/a11y/useSemanticElements: the whole row is the checkbox
    <button
      type="button"
      role="checkbox"
      aria-checked={isChecked}
      className={styles.row}
      style={{ height }}
      disabled={!userID || isGroupMember}
      onClick={() => choice.toggle(person)}
    >
      {children}
      <span className={styles.name}>{name}</span>
      {userID && <CheckBoxButton checked={isChecked} disabled={isGroupMember} />}
    </button>
  )
})
