import type { ReactNode } from 'react'
import styles from './CheckBox.module.css'

interface CheckBoxProps {
  checked: boolean
  onChange: (checked: boolean) => void
  /** Where `children` do not say it. */
  label?: string
  /** What is ticked; a tap on it does the same. */
  children?: ReactNode
}

/** A round box with a dot in it, blue when it is ticked. */
export function CheckBox({ checked, onChange, label, children }: CheckBoxProps) {
  return (
    <label className={styles.whole}>
      <input type="checkbox" aria-label={label} checked={checked} onChange={({ target }) => onChange(target.checked)} />
      {children}
    </label>
  )
}
