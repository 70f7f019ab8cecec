import type { CSSProperties } from 'react'
import ArrowIcon from '~icons/ph/caret-right'
import { FieldButton } from '../fields/FieldButton'
import { FieldFrame } from '../fields/FieldFrame'
import { Input, type InputProps } from '../fields/Input'
import styles from './forms.module.css'

interface TextFieldOptions extends Omit<InputProps, 'hintText' | 'height'> {
  /** Shows an arrow at the end. Default: true if the field only opens a selection. */
  hasJianTou?: boolean
  /** Shows a button that clears the field. */
  clears?: boolean
  height?: number
  fontSize?: number
  textColor?: string
  textAlign?: CSSProperties['textAlign']
  enabledBorderColor?: string
  focusedBorderColor?: string
}

/**
 * The standard field of a form, outlined, below its `buildTitle`: `buildTextField('请输入客户姓名', bind(customer, 'name'))`. A
 * selection field has `onTap` but no `onChange`:
 * `buildTextField('请选择意向级别', { value: customer.level, onTap: controller.chooseLevel })`.
 */
export function buildTextField(hintText: string, options: TextFieldOptions) {
  const { hasJianTou = Boolean(options.onTap) && !options.onChange, height, fontSize, textColor, textAlign, ...rest } = options
  const { enabledBorderColor, focusedBorderColor, style, clears, ...input } = rest
  const borderColours = { '--resting': enabledBorderColor, '--focused': focusedBorderColor } as CSSProperties
  return (
    <FieldFrame className={styles.box} style={{ minHeight: height, fontSize, ...borderColours }}>
      <Input {...input} hintText={hintText} style={{ color: textColor, textAlign, ...style }} />
      {clears && input.value && <FieldButton kind="clear" onTap={() => input.onChange?.('')} />}
      {hasJianTou && <ArrowIcon className={styles.arrow} />}
    </FieldFrame>
  )
}

/** A field for a long text, outlined and three lines high. */
export function buildMaxLineTextField({ hintText = '请填写用户诉求', ...input }: InputProps) {
  return (
    <FieldFrame className={`${styles.box} ${styles.longBox}`}>
      <Input maxLines={3} minLines={3} {...input} hintText={hintText} />
    </FieldFrame>
  )
}
