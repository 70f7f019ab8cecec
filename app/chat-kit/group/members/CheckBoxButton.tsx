import TickIcon from '~icons/ph/check-bold'
import styles from './CheckBoxButton.module.css'

/** The check mark of a row. The row itself handles taps. */
export const CheckBoxButton = ({ checked, disabled }: { checked: boolean; disabled?: boolean }) => (
  <span className={styles.box} data-checked={checked || undefined} data-disabled={disabled || undefined}>
    <TickIcon />
  </span>
)
