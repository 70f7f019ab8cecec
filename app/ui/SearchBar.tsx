import SearchIcon from '~icons/ph/magnifying-glass'
import { FieldFrame } from './fields/FieldFrame'
import { Input } from './fields/Input'
import styles from './SearchBar.module.css'

interface SearchBarProps {
  hint: string
  value: string
  onChange: (text: string) => void
  onSearch: () => void
  /** Opens the keyboard at once. For pages that are empty before the first search. */
  autoFocus?: boolean
  /** Replaces the search button with "取消". Only the keyboard's search key searches then. */
  onCancel?: () => void
}

/** A search field with a button. The keyboard's search key searches, too. */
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
