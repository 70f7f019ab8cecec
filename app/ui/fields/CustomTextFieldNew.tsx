import styles from './CustomTextField.module.css'
import { Input, type InputProps } from './Input'

/** A field without a frame that fills its row, in the font size of the text around it. */
export function CustomTextFieldNew({ className = '', ...input }: InputProps) {
  return <Input {...input} className={`${styles.line} ${className}`} />
}
