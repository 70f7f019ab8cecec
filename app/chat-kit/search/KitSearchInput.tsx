import { useState } from 'react'
import SearchIcon from '~icons/ph/magnifying-glass'
import { FieldButton } from '../../ui/fields/FieldButton'
import { FieldFrame } from '../../ui/fields/FieldFrame'
import { Input } from '../../ui/fields/Input'
import { isWide } from '../core/wideLayout'
import styles from './KitSearchInput.module.css'

interface KitSearchInputProps {
  /** Called with the trimmed text while the user types. */
  onChange: (text: string) => void
  autoFocus?: boolean
}

/** A field that searches while the user types. */
export function KitSearchInput({ onChange, autoFocus }: KitSearchInputProps) {
  const [text, setText] = useState('')
  const changeText = (typed: string) => {
    setText(typed)
    onChange(typed.trim())
  }
  return (
    <FieldFrame className={styles.field} data-wide={isWide || undefined}>
      <SearchIcon />
      <Input value={text} onChange={changeText} hintText="搜索" keyboardType="search" enterKeyHint="search" autoFocus={autoFocus} />
      {text && <FieldButton kind="clear" onTap={() => changeText('')} />}
    </FieldFrame>
  )
}
