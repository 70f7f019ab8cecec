import AddIcon from '~icons/ph/plus-circle'
import styles from './AddLink.module.css'

/** A link beside tabs, to add to the list that they show. */
export const AddLink = ({ text, onTap }: { text: string; onTap: () => unknown }) => (
  <button type="button" className={styles.add} onClick={() => void onTap()}>
    <AddIcon />
    {text}
  </button>
)
