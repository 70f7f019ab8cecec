import AddIcon from '~icons/ph/plus-circle'
import styles from './AddLink.module.css'

/** Beside tabs: has the user make one more of what they list. */
export const AddLink = ({ text, onTap }: { text: string; onTap: () => unknown }) => (
  <button type="button" className={styles.add} onClick={() => void onTap()}>
    <AddIcon />
    {text}
  </button>
)
