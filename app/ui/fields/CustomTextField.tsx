import type { ReactNode } from 'react'
import styles from './CustomTextField.module.css'
import { FieldFrame } from './FieldFrame'
import { Input, type InputProps } from './Input'

interface CustomTextFieldProps extends InputProps {
  /** Draws the field on light grey. */
  filled?: boolean
  /** Height of a filled field. */
  height?: number
  /** Shown at the end of a filled field, such as a unit or a clear button. */
  suffix?: ReactNode
}

/** A small field without a frame, or on grey if `filled`. Opens the keyboard for numbers by default. */
export function CustomTextField({ filled, height, suffix, keyboardType = 'number', className = '', ...input }: CustomTextFieldProps) {
  if (!filled) return <Input {...input} keyboardType={keyboardType} className={`${styles.plain} ${className}`} />
  return (
    <FieldFrame className={`${styles.filled} ${className}`} style={{ height }}>
      <Input {...input} keyboardType={keyboardType} />
      {suffix}
    </FieldFrame>
  )
}
