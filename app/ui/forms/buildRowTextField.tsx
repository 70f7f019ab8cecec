import type { ReactNode } from 'react'
import ArrowIcon from '~icons/ph/caret-right'
import { TapButton } from '../buttons/TapButton'
import { FieldFrame } from '../fields/FieldFrame'
import { Input, type InputProps } from '../fields/Input'
import styles from './forms.module.css'

interface RowTextFieldOptions extends Omit<InputProps, 'hintText'> {
  /** A red star: the field must be filled in. */
  must?: boolean
  titleColor?: string
  hasArrow?: boolean
  /** Shown at the end of the row, such as "元". */
  unit?: string
}

/**
 * A white row of a form, with the title at the left and the text beside it:
 * `buildRowTextField('联系人', '请输入联系人', bind(customer, 'contact'))`.
 */
export function buildRowTextField(title: string, hintText: string, options: RowTextFieldOptions) {
  const { must = true, titleColor, hasArrow = Boolean(options.onTap) && !options.onChange, unit, ...input } = options
  return (
    <FieldFrame className={styles.row}>
      <span className={styles.rowTitle} style={{ color: titleColor }}>
        {must && (
          <span className={styles.star} aria-hidden>
            *
          </span>
        )}
        {title}
      </span>
      <Input aria-label={title} {...input} hintText={hintText} className={styles.rowField} />
      {unit && <span className={styles.rowEnd}>{unit}</span>}
      {hasArrow && <ArrowIcon className={`${styles.rowEnd} ${styles.arrow}`} />}
    </FieldFrame>
  )
}

interface RowWithControlProps {
  title: string
  onTap?: () => unknown
  children: ReactNode
}

/** A white row with an image or a switch at its end. */
export function RowWithControl({ title, onTap, children }: RowWithControlProps) {
  const content = (
    <>
      <span className={`${styles.rowTitle} ${styles.wideTitle}`}>{title}</span>
      <span className={styles.rowEnd}>{children}</span>
      {onTap && <ArrowIcon className={`${styles.rowEnd} ${styles.arrow}`} />}
    </>
  )
  if (!onTap) return <div className={styles.row}>{content}</div>
  return (
    <TapButton className={styles.row} onTap={onTap}>
      {content}
    </TapButton>
  )
}

/** A white row with a value that can't be edited. */
export function buildRowLabel(title: string, value: ReactNode) {
  return (
    <div className={styles.row}>
      <span className={styles.rowTitle}>{title}</span>
      <span className={styles.rowValue}>{value}</span>
    </div>
  )
}

/** A row for the details of a case, which may be long. */
export function buildRowLabel2(value: ReactNode) {
  return (
    <div className={`${styles.row} ${styles.longRow}`}>
      <span className={styles.rowTitle}>案件详情</span>
      <span className={styles.rowValue}>{value}</span>
    </div>
  )
}
