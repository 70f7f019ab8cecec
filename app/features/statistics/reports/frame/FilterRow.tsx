import type { ReactNode } from 'react'
import DownIcon from '~icons/ph/caret-down'
import { TapButton } from '../../../../ui/buttons/TapButton'
import styles from './FilterRow.module.css'

interface FilterRowProps {
  label: string
  children: ReactNode
}

export const FilterRow = ({ label, children }: FilterRowProps) => (
  <div className={styles.row}>
    <span className={styles.label}>{label}</span>
    {children}
  </div>
)

interface ChoiceRowProps {
  label: string
  value: string
  onTap: () => unknown
}

/** Shows the current choice. A tap opens a picker. */
export const ChoiceRow = ({ label, value, onTap }: ChoiceRowProps) => (
  <FilterRow label={label}>
    <TapButton className={styles.choice} aria-label={`${label} ${value}`} onTap={onTap}>
      <span>{value}</span>
      <DownIcon />
    </TapButton>
  </FilterRow>
)
