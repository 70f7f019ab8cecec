import AddIcon from '~icons/ph/plus-circle'
import styles from './AddLink.module.css'

/** A link beside the tabs, to add something to the list of the selected tab. */
export const AddLink = ({ text, onTap }: { text: string; onTap: () => unknown }) => (
  <button type="button" className={styles.add} onClick={() => void onTap()}>
    <AddIcon />
    {text}
  </button>
)
