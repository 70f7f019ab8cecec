import { DialogBody } from './DialogBody'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'

interface BillSureDialogOptions {
  sureText?: string
  bottomBtn?: boolean
  /** A tap anywhere closes the notice. Default: only if the notice has no button. */
  isPop?: boolean
}

/** Shows a notice with one button or none, not only about bills. Resolves when it has been closed. */
export async function showBillSureDialog(
  content: string,
  title?: string,
  { sureText = '确定', bottomBtn = true, isPop = !bottomBtn }: BillSureDialogOptions = {},
) {
  const { closed } = showDialog(
    (close) => (
      <>
        <DialogBody title={title}>{content}</DialogBody>
        {bottomBtn && <DialogButtons buttons={[{ text: sureText, onTap: () => close(), primary: true }]} />}
      </>
    ),
    { closing: isPop ? 'anywhere' : 'locked', label: title ?? content },
  )
  await closed
}
