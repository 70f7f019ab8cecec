import type { CSSProperties } from 'react'
import { DialogBody } from './DialogBody'
import { showChoice } from './showChoice'

interface SelectDialogOptions {
  title?: string
  titleColor?: string
  cancelText?: string
  sureText?: string
  contentTextAlign?: CSSProperties['textAlign']
  isDangerous?: boolean
}

/** The app's question, to be answered with yes or no. Answers true only for the confirming button. */
export async function showSelectDialogNew(content: string, options: SelectDialogOptions = {}): Promise<boolean> {
  const { title, titleColor, contentTextAlign, ...choice } = options
  const body = (
    <DialogBody title={title} titleStyle={{ color: titleColor }} style={{ textAlign: contentTextAlign }}>
      {content}
    </DialogBody>
  )
  return (await showChoice(body, { ...choice, label: title ?? content })) === true
}
