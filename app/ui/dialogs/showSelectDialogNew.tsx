import type { CSSProperties } from 'react'
import { DialogBody } from './DialogBody'
import { showConfirmDialog } from './showConfirmDialog'

interface SelectDialogOptions {
  title?: string
  titleColor?: string
  cancelText?: string
  sureText?: string
  contentTextAlign?: CSSProperties['textAlign']
  isDangerous?: boolean
}

/** Asks a yes-or-no question. Resolves to true only if the user taps the confirm button. */
export async function showSelectDialogNew(content: string, options: SelectDialogOptions = {}): Promise<boolean> {
  const { title, titleColor, contentTextAlign, ...dialogOptions } = options
  const body = (
    <DialogBody title={title} titleStyle={{ color: titleColor }} style={{ textAlign: contentTextAlign }}>
      {content}
    </DialogBody>
  )
  return (await showConfirmDialog(body, { ...dialogOptions, label: title ?? content })) === true
}
