import { type ComponentProps, type CSSProperties, type FocusEvent, type KeyboardEvent, useState } from 'react'
import { useTap } from '../buttons/useTap'
import styles from './Input.module.css'
import { isComposingKey } from './isComposingKey'
import './keepFieldInSight'
import { type KeyboardType, keyboardFor } from './keyboards'
import { nextField } from './nextField'

type NativeProps = Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'onSubmit' | 'type' | 'inputMode' | 'placeholder'>

export interface InputProps extends NativeProps {
  value: string
  /** Without `onChange`, the text can't be changed. */
  onChange?: (text: string) => void
  hintText?: string
  keyboardType?: KeyboardType
  /** Characters that don't match are removed while typing. */
  allowed?: RegExp
  /** Shows dots instead of the text. */
  obscureText?: boolean
  /** If greater than 1, the field is a textarea that grows from `minLines` to `maxLines`. */
  maxLines?: number
  minLines?: number
  /** For a field that opens a selection. If this returns a promise, further taps are ignored until it settles. */
  onTap?: () => unknown
  /** Called by the keyboard's Enter key, which otherwise moves to the next field. */
  onSubmit?: () => void
}

/** Whether a text is an amount such as "6万8千" or "6.8w". Its units are kept, because the digits alone are another amount. */
const isInWords = (text: string) => /\d[十百千万亿ewk]/i.test(text)

/**
 * The base of all fields, without a frame. Forms use `buildTextField` and similar functions. A page with a frame of its own puts
 * this into a `FieldFrame`. The keyboard's "next" key moves to the next field, and closes the keyboard in the last one.
 */
export function Input({ value, onChange, hintText, keyboardType = 'text', allowed, maxLines = 1, minLines = 1, ...rest }: InputProps) {
  const { obscureText, onTap, onSubmit, readOnly = !onChange, className = '', style, ...nativeProps } = rest
  const { inputMode, normalize } = keyboardFor(keyboardType)
  const isSearch = keyboardType === 'search'
  const [composed, setComposed] = useState<{ text: string; over: string } | null>(null)
  const { tap } = useTap(onTap)
  const isMultiline = maxLines > 1
  const isProse = keyboardType === 'text'

  /**
   * Whether `onChange` waits until the composition ends. Until then the text may contain pinyin, which `allowed` may forbid, and
   * for which a search would find nothing. Dictated text contains no pinyin, so a search starts at once.
   */
  const isHeldBack = (composedText: string | null) => Boolean(allowed) || (isSearch && /[a-z]/i.test(composedText ?? ''))

  const acceptText = (field: HTMLInputElement) => {
    const typed = normalize?.(field.value) ?? field.value
    const isKept = !allowed || (keyboardType === 'number' && isInWords(typed))
    const text = isKept ? typed : [...typed].filter((character) => allowed.test(character)).join('')
    if (text !== field.value) {
      const lengthAfterCursor = field.value.length - field.selectionEnd!
      field.value = text
      field.setSelectionRange(text.length - lengthAfterCursor, text.length - lengthAfterCursor)
    }
    onChange?.(text)
  }

  const props: ComponentProps<'input'> = {
    autoComplete: 'off',
    autoCapitalize: isProse ? undefined : 'none',
    spellCheck: isProse ? undefined : false,
    'aria-label': hintText, // the accessible name of a field without a title
    ...nativeProps,
    value: composed?.over === value ? composed.text : value,
    readOnly,
    placeholder: hintText,
    inputMode,
    className: `${styles.input} ${className}`,
    onChange: ({ target, nativeEvent }) => {
      const { isComposing, data } = nativeEvent as InputEvent
      if (isComposing && isHeldBack(data)) return setComposed({ text: target.value, over: value })
      setComposed(null)
      if (!isComposing) return acceptText(target)
      onChange?.(target.value)
    },
    onCompositionEnd: ({ currentTarget }) => {
      if (allowed || isSearch || normalize) acceptText(currentTarget)
      setComposed(null)
    },
    onFocus: (event: FocusEvent<HTMLInputElement>) => {
      if (!isMultiline && !nativeProps.enterKeyHint)
        event.currentTarget.enterKeyHint = !onSubmit && nextField(event.currentTarget) ? 'next' : 'done'
      nativeProps.onFocus?.(event)
    },
    onBlur: (event: FocusEvent<HTMLInputElement>) => {
      const { value: typed } = event.target
      if (isSearch && typed !== typed.trim()) onChange?.(typed.trim())
      nativeProps.onBlur?.(event)
    },
    onKeyDown: (event: KeyboardEvent<HTMLInputElement>) => {
      nativeProps.onKeyDown?.(event)
      if (event.key !== 'Enter' || isComposingKey(event.nativeEvent) || (isMultiline && !readOnly)) return
      event.preventDefault()
      if (readOnly) return void tap()
      const followingField = onSubmit ? undefined : nextField(event.currentTarget)
      if (followingField) return followingField.focus()
      event.currentTarget.blur()
      // Focuses the dialog around the field, so that Escape still closes the dialog.
      event.currentTarget.closest<HTMLElement>('[role=dialog]')?.focus({ preventScroll: true })
      onSubmit?.()
    },
    onClick: (event) => {
      nativeProps.onClick?.(event)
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
  if (!isMultiline) return <input {...props} style={style} type={obscureText ? 'password' : inputMode === 'search' ? 'search' : 'text'} />
  const lineLimits = { '--min-lines': minLines, '--max-lines': maxLines, ...style } as CSSProperties
  return <textarea {...(props as ComponentProps<'textarea'>)} style={lineLimits} rows={minLines} />
}
