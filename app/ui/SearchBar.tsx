import SearchIcon from '~icons/ph/magnifying-glass'
import { FieldFrame } from './fields/FieldFrame'
import { Input } from './fields/Input'
import styles from './SearchBar.module.css'

interface SearchBarProps {
  hint: string
  value: string
  onChange: (text: string) => void
  onSearch: () => void
  /** The keyboard is there at once: for a page that shows nothing before. */
  autoFocus?: boolean
  /** Puts "取消" where the button is; the keyboard's key is left to search by. */
  onCancel?: () => void
}

/** A field to search by, with its button; the keyboard's search key does the same. */
export const SearchBar = ({ hint, onSearch, onCancel, ...field }: SearchBarProps) => (
  <search className={styles.bar}>
    <FieldFrame className={styles.field}>
      <SearchIcon />
      <Input {...field} hintText={hint} keyboardType="search" enterKeyHint="search" onSubmit={onSearch} />
    </FieldFrame>
    <button type="button" className={styles.button} onClick={onCancel ?? onSearch}>
      {onCancel ? '取消' : '搜索'}
    </button>
  </search>
)
