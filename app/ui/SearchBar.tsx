import SearchIcon from '~icons/ph/magnifying-glass'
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
export function SearchBar({ hint, value, onChange, onSearch, autoFocus, onCancel }: SearchBarProps) {
  return (
    <search>
      <form
        className={styles.bar}
        onSubmit={(event) => {
          event.preventDefault()
          ;(document.activeElement as HTMLElement | null)?.blur()
          onSearch()
        }}
      >
        <label className={styles.field}>
          <SearchIcon />
          <input
            type="search"
            placeholder={hint}
            value={value}
            enterKeyHint="search"
            // biome-ignore lint/a11y/noAutofocus: only where there is nothing else to do
            autoFocus={autoFocus}
            onChange={(event) => onChange(event.target.value)}
          />
        </label>
        <button type={onCancel ? 'button' : 'submit'} className={styles.button} onClick={onCancel}>
          {onCancel ? '取消' : '搜索'}
        </button>
      </form>
    </search>
  )
}
