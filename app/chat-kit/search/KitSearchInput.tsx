import { useState } from 'react'
import SearchIcon from '~icons/ph/magnifying-glass'
import ClearIcon from '~icons/ph/x-circle-fill'
import { isWide } from '../core/screenForm'
import styles from './KitSearchInput.module.css'

interface KitSearchInputProps {
  /** Gets what is typed at each key, without the blanks around it. */
  onChange: (text: string) => void
  autoFocus?: boolean
}

/** A field that searches while the user types. */
export function KitSearchInput({ onChange, autoFocus }: KitSearchInputProps) {
  const [text, setText] = useState('')
  const change = (typed: string) => {
    setText(typed)
    onChange(typed.trim())
  }
  return (
    <label className={styles.field} data-wide={isWide || undefined}>
      <SearchIcon />
      <input
        type="search"
        placeholder="搜索"
        aria-label="搜索"
        enterKeyHint="search"
        autoComplete="off"
        value={text}
        // biome-ignore lint/a11y/noAutofocus: only where there is nothing else to do
        autoFocus={autoFocus}
        onChange={({ target }) => change(target.value)}
        onKeyDown={({ key, nativeEvent, currentTarget }) => key === 'Enter' && !nativeEvent.isComposing && currentTarget.blur()}
      />
      {text && (
        <button type="button" aria-label="清除" onClick={() => change('')}>
          <ClearIcon />
        </button>
      )}
    </label>
  )
}
