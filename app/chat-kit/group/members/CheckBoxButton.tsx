import TickIcon from '~icons/ph/check-bold'
import styles from './CheckBoxButton.module.css'

/** Shows whether the row that it stands in is ticked; the row is what is tapped. */
export const CheckBoxButton = ({ checked, disabled }: { checked: boolean; disabled?: boolean }) => (
  <span className={styles.box} data-checked={checked || undefined} data-disabled={disabled || undefined}>
    <TickIcon />
  </span>
)
