import type { ReactNode } from 'react'
import styles from './CheckBox.module.css'

interface CheckBoxProps {
  checked: boolean
  onChange: (checked: boolean) => void
  /** Where `children` do not say it. */
  label?: string
  /** One that stands alone; those of a list are square, which says that several can be ticked. */
  round?: boolean
  /** What is ticked; a tap on it does the same. */
  children?: ReactNode
}

/** A box that is blue when it is ticked. */
export function CheckBox({ checked, onChange, label, round, children }: CheckBoxProps) {
  return (
    <label className={styles.whole}>
      <input type="checkbox" aria-label={label} data-round={round} checked={checked} onChange={({ target }) => onChange(target.checked)} />
      {children}
    </label>
  )
}
