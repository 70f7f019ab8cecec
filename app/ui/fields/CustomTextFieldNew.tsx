import styles from './CustomTextField.module.css'
import { Input, type InputProps } from './Input'

/** A plain line to write on, as wide as its row. */
export function CustomTextFieldNew({ className = '', ...input }: InputProps) {
  return <Input {...input} className={`${styles.line} ${className}`} />
}
