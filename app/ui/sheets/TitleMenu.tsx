import DownIcon from '~icons/ph/caret-down-bold'
import { showDropDown } from './showDropDown'
import styles from './TitleMenu.module.css'

interface TitleMenuProps<Option> {
  /** What is chosen. */
  label: string
  options: readonly Option[]
  /** The name of the chosen one. */
  selected: string
  onChoose: (option: Option) => void
}

/** A page's title that opens the list of what the page can show. */
export function TitleMenu<Option extends { name: string }>({ label, options, selected, onChoose }: TitleMenuProps<Option>) {
  const choose = async () => {
    const chosen = await showDropDown(label, options, selected)
    if (chosen) onChoose(chosen)
  }
  return (
    <button type="button" className={styles.title} onClick={() => void choose()}>
      {selected}
      <DownIcon />
    </button>
  )
}
