import type { CSSProperties, ReactNode } from 'react'
import ArrowIcon from '~icons/ph/caret-right'
import { TapButton } from '../buttons/TapButton'
import { FieldFrame } from '../fields/FieldFrame'
import { Input, type InputProps } from '../fields/Input'
import styles from './buildHeight60Row.module.css'

interface RowOptions {
  onTap?: () => unknown
  leftIcon?: ReactNode
  /** Shown at the right, before the arrow. */
  subWidget?: ReactNode
  /** Default: true if `onTap` is set. */
  hasArrow?: boolean
  style?: CSSProperties
}

/**
 * A white row that usually opens a page: `buildHeight60Row('我的发布', { onTap: controller.openOrders })`. For rows in a card with
 * round corners, there is `CardRow`.
 */
export function buildHeight60Row(title: ReactNode, { onTap, leftIcon, subWidget, hasArrow = Boolean(onTap), style }: RowOptions = {}) {
  const content = (
    <>
      <span className={styles.title}>
        {leftIcon}
        {title}
      </span>
      <span className={styles.end}>
        {subWidget}
        {hasArrow && <ArrowIcon className={styles.arrow} />}
      </span>
    </>
  )
  if (!onTap) {
    return (
      <div className={styles.row} style={style}>
        {content}
      </div>
    )
  }
  return (
    <TapButton className={styles.row} style={style} onTap={onTap}>
      {content}
    </TapButton>
  )
}

/** Like `buildHeight60Row`, but higher, and underlined unless `hasLine` is false. */
export function buildHeight80Row(title: ReactNode, { hasLine = true, style, ...options }: RowOptions & { hasLine?: boolean } = {}) {
  const line = hasLine ? '0.5px solid var(--line)' : undefined
  return buildHeight60Row(title, { ...options, style: { height: 80, padding: '0 10px 0 11px', borderBottom: line, ...style } })
}

interface FieldOptions extends Omit<InputProps, 'style'> {
  leftWidget?: ReactNode
  style?: CSSProperties
}

/** A white row with a text field, aligned to the right: `buildHeight60RowTextField('姓名', bind(lawyer, 'name'))`. */
export function buildHeight60RowTextField(title: string, { leftWidget, hintText = '请填写', style, ...input }: FieldOptions) {
  return (
    <FieldFrame className={styles.row} style={style}>
      <span className={styles.title}>
        {leftWidget}
        {title}
      </span>
      <Input aria-label={title} {...input} hintText={hintText} className={styles.field} />
    </FieldFrame>
  )
}

/** A row for editing a name. */
export function buildHeight80RowTextField(input: FieldOptions) {
  return buildHeight60RowTextField('名称', { style: { padding: '0 11px' }, ...input })
}
