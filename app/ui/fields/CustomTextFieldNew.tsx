import styles from './CustomTextField.module.css'
import { Input, type InputProps } from './Input'

/** A field without a frame that fills its row. */
export function CustomTextFieldNew({ className = '', ...input }: InputProps) {
  return <Input {...input} className={`${styles.line} ${className}`} />
}
