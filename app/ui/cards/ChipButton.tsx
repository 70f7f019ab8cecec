import DownIcon from '~icons/ph/caret-down-bold'
import styles from './ChipButton.module.css'

interface ChipButtonProps {
  /** What is chosen with it. */
  name: string
  /** What is chosen now. */
  text: string
  onTap: () => unknown
}

/** Beside the title of a card: what its figures are of, and opens what else there is. */
export const ChipButton = ({ name, text, onTap }: ChipButtonProps) => (
  <button type="button" className={styles.touch} aria-label={`${name} ${text}`} onClick={onTap}>
    <span className={styles.chip}>
      {text}
      <DownIcon />
    </span>
  </button>
)
