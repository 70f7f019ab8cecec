import DownIcon from '~icons/ph/caret-down-bold'
import { showDropDown } from './showDropDown'
import styles from './TitleMenu.module.css'

interface TitleMenuProps<Option> {
  /** Accessible name of the list. */
  label: string
  options: readonly Option[]
  /** The name of the selected option. */
  selected: string
  onChoose: (option: Option) => void
}

/** A page title that opens a list, from which the user chooses what the page shows. */
export function TitleMenu<Option extends { name: string }>({ label, options, selected, onChoose }: TitleMenuProps<Option>) {
  const choose = async () => {
    const newOption = await showDropDown(label, options, selected)
    if (newOption) onChoose(newOption)
  }
  return (
    <button type="button" className={styles.title} onClick={() => void choose()}>
      {selected}
      <DownIcon />
    </button>
  )
}
