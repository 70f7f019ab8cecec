import { type ComponentProps, type CSSProperties, type FocusEvent, type KeyboardEvent, useState } from 'react'
import { useTap } from '../buttons/useTap'
import styles from './Input.module.css'
import { isForInputMethod } from './isForInputMethod'
import './keepFieldInSight'
import { type KeyboardType, keyboardFor } from './keyboards'
import { nextField } from './nextField'

type NativeProps = Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'onSubmit' | 'type' | 'inputMode' | 'placeholder'>

export interface InputProps extends NativeProps {
  value: string
  /** Without it the text can't be changed. */
  onChange?: (text: string) => void
  hintText?: string
  keyboardType?: KeyboardType
  /** A character that does not match is dropped as it is typed. */
  allowed?: RegExp
  /** Dots in place of the text. */
  obscureText?: boolean
  /** More than one makes a field for long texts, which grows from `minLines` up to here. */
  maxLines?: number
  minLines?: number
  /** For a field that opens something to choose from; once, where it gives a promise of what was chosen. */
  onTap?: () => unknown
  /** The keyboard's own key, where it is not to go on to the next field. */
  onSubmit?: () => void
}

/** Such as "6万8千" or "6.8w". It stays as it was typed, since its digits alone would be another amount. */
const isInWords = (text: string) => /\d[十百千万亿ewk]/i.test(text)

/**
 * What every field is made of, without looks. Forms take `buildTextField` and its kin; where a page draws its own frame, it puts
 * this into a `FieldFrame`. Its "next" key goes on to the next field, the last one ends typing.
 */
export function Input({ value, onChange, hintText, keyboardType = 'text', allowed, maxLines = 1, minLines = 1, ...rest }: InputProps) {
  const { obscureText, onTap, onSubmit, readOnly = !onChange, className = '', style, ...native } = rest
  const { inputMode, plain } = keyboardFor(keyboardType)
  const isSearch = keyboardType === 'search'
  const [composed, setComposed] = useState<{ text: string; over: string } | null>(null)
  const { tap } = useTap(onTap)
  const isLong = maxLines > 1
  const isProse = keyboardType === 'text'

  /** While a word is spelled, its letters may not be allowed, and find nothing. What is dictated stays underlined too, but it is text. */
  const isSpelled = (underlined: string | null) => Boolean(allowed) || (isSearch && /[a-z]/i.test(underlined ?? ''))

  const take = (field: HTMLInputElement) => {
    const typed = plain?.(field.value) ?? field.value
    const isKept = !allowed || (keyboardType === 'number' && isInWords(typed))
    const text = isKept ? typed : [...typed].filter((character) => allowed.test(character)).join('')
    if (text !== field.value) {
      const behindCursor = field.value.length - field.selectionEnd!
      field.value = text
      field.setSelectionRange(text.length - behindCursor, text.length - behindCursor)
    }
    onChange?.(text)
  }

  const props: ComponentProps<'input'> = {
    autoComplete: 'off',
    autoCapitalize: isProse ? undefined : 'none',
    spellCheck: isProse ? undefined : false,
    'aria-label': hintText, // else a frame without words leaves it without a name
    ...native,
    value: composed?.over === value ? composed.text : value,
    readOnly,
    placeholder: hintText,
    inputMode,
    className: `${styles.input} ${className}`,
    onChange: ({ target, nativeEvent }) => {
      const { isComposing, data } = nativeEvent as InputEvent
      if (isComposing && isSpelled(data)) return setComposed({ text: target.value, over: value })
      setComposed(null)
      if (!isComposing) return take(target)
      onChange?.(target.value)
    },
    onCompositionEnd: ({ currentTarget }) => {
      if (allowed || isSearch || plain) take(currentTarget)
      setComposed(null)
    },
    onFocus: (event: FocusEvent<HTMLInputElement>) => {
      if (!isLong && !native.enterKeyHint) event.currentTarget.enterKeyHint = !onSubmit && nextField(event.currentTarget) ? 'next' : 'done'
      native.onFocus?.(event)
    },
    onBlur: (event: FocusEvent<HTMLInputElement>) => {
      const { value: typed } = event.target
      if (isSearch && typed !== typed.trim()) onChange?.(typed.trim())
      native.onBlur?.(event)
    },
    onKeyDown: (event: KeyboardEvent<HTMLInputElement>) => {
      native.onKeyDown?.(event)
      if (event.key !== 'Enter' || isForInputMethod(event.nativeEvent) || (isLong && !readOnly)) return
      event.preventDefault()
      if (readOnly) return void tap()
      const next = onSubmit ? undefined : nextField(event.currentTarget)
      if (next) return next.focus()
      event.currentTarget.blur()
      event.currentTarget.closest<HTMLElement>('[role=dialog]')?.focus({ preventScroll: true }) // which hears Escape
      onSubmit?.()
    },
    onClick: (event) => {
      native.onClick?.(event)
      void tap(event)
    },
  }
  if (onTap && !onChange) {
    return (
      <span className={`${styles.chosen} ${className}`} style={style} data-chosen={value}>
        <input {...props} role="combobox" aria-haspopup="dialog" aria-expanded={false} className={styles.input} />
      </span>
    )
  }
  if (!isLong) return <input {...props} style={style} type={obscureText ? 'password' : inputMode === 'search' ? 'search' : 'text'} />
  const lines = { '--min-lines': minLines, '--max-lines': maxLines, ...style } as CSSProperties
  return <textarea {...(props as ComponentProps<'textarea'>)} style={lines} rows={minLines} />
}
