import DownIcon from '~icons/ph/caret-down-bold'
import styles from './ChipButton.module.css'

interface ChipButtonProps {
  /** The name of the choice, for screen readers. */
  name: string
  /** The current choice. */
  text: string
  onTap: () => unknown
}

/** A chip beside the title of a card. It shows the current choice and opens the options. */
export const ChipButton = ({ name, text, onTap }: ChipButtonProps) => (
  <button type="button" className={styles.touch} aria-label={`${name} ${text}`} onClick={onTap}>
    <span className={styles.chip}>
      {text}
      <DownIcon />
    </span>
  </button>
)
