import type { ReactNode } from 'react'
import type { ConversationType } from '../../platform/chat'
import { TapButton } from '../../ui/buttons/TapButton'
import { isWide } from '../core/wideLayout'
import { Avatar } from './Avatar'
import styles from './PersonRow.module.css'

interface PersonRowProps {
  faceUrl: string | null | undefined
  type?: ConversationType
  name: string | null
  /** Shown after the name, such as labels for the role. */
  marks?: ReactNode
  /** Shown below the name. */
  children?: ReactNode
  /** `before` is shown before the picture, and `after` at the end of the row. */
  before?: ReactNode
  after?: ReactNode
  /** Whether the row is selected. Undefined if rows are not selectable. */
  isChecked?: boolean
  disabled?: boolean
  onTap?: () => unknown
}

/** A person or a group in a list. */
export function PersonRow(props: PersonRowProps) {
  const { faceUrl, type, name, marks, children, before, after, isChecked, disabled, onTap } = props
  const content = (
    <>
      {before}
      <Avatar faceUrl={faceUrl} type={type} size={isWide ? 30 : 44} />
      <span className={styles.texts}>
        <span className={styles.line}>
          <span className={styles.name}>{name}</span>
          {marks}
        </span>
        {children}
      </span>
      {after}
    </>
  )
  const rowProps = { className: styles.row, 'data-wide': isWide || undefined }
  if (!onTap) return <div {...rowProps}>{content}</div>
  const checkboxProps = isChecked === undefined ? {} : { role: 'checkbox', 'aria-checked': isChecked }
  return (
    <TapButton {...rowProps} {...checkboxProps} disabled={disabled} onTap={onTap}>
      {content}
    </TapButton>
  )
}
