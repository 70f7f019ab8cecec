import type { CSSProperties } from 'react'
import { DialogBody } from './DialogBody'
import { showChoice } from './showChoice'

/** Between the card's edge and its text. */
const ownPadding = 20

interface SelectDialogOptions {
  title?: string
  titleColor?: string
  cancelText?: string
  sureText?: string
  contentLeftPadding?: number
  contentRightPadding?: number
  contentTextAlign?: CSSProperties['textAlign']
}

/** The app's question, to be answered with yes or no. Answers true only for the confirming button. */
export async function showSelectDialogNew(content: string, options: SelectDialogOptions = {}): Promise<boolean> {
  const { title, titleColor, cancelText, sureText, contentLeftPadding = 0, contentRightPadding = 0 } = options
  const style = {
    paddingLeft: Math.max(0, contentLeftPadding - ownPadding),
    paddingRight: Math.max(0, contentRightPadding - ownPadding),
    textAlign: options.contentTextAlign,
  }
  const body = (
    <DialogBody title={title} titleStyle={{ color: titleColor }} style={style}>
      {content}
    </DialogBody>
  )
  return (await showChoice(body, { cancelText, sureText, label: title ?? content })) === true
}
