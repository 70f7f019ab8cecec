import type { ReactNode } from 'react'
import styles from './Radio.module.css'

interface RadioProps {
  /** The name of the group, which all its options share. */
  name: string
  checked: boolean
  onChange: () => void
  children: ReactNode
}

/** One of a few options side by side. */
export const Radio = ({ name, checked, onChange, children }: RadioProps) => (
  <label className={styles.whole}>
    <input type="radio" name={name} checked={checked} onChange={onChange} />
    {children}
  </label>
)
