import PlusIcon from '~icons/ph/plus-bold'
import styles from './AddButton.module.css'

interface AddButtonProps {
  label: string
  onTap?: () => void
}

/** A round button that floats over a page. */
export const AddButton = ({ label, onTap }: AddButtonProps) => (
  <button type="button" className={styles.button} aria-label={label} onClick={onTap}>
    <PlusIcon />
  </button>
)
