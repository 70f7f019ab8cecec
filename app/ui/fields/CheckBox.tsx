import type { ReactNode } from 'react'
import styles from './CheckBox.module.css'

interface CheckBoxProps {
  checked: boolean
  onChange: (checked: boolean) => void
  /** Accessible name of a box without `children`. */
  label?: string
  /** Draws a round box instead of a square one. */
  round?: boolean
  /** The label, which also ticks the box when tapped. */
  children?: ReactNode
}

export function CheckBox({ checked, onChange, label, round, children }: CheckBoxProps) {
  return (
    <label className={styles.whole}>
      <input type="checkbox" aria-label={label} data-round={round} checked={checked} onChange={({ target }) => onChange(target.checked)} />
      {children}
    </label>
  )
}
