import { DialogBody } from './DialogBody'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'

interface BillSureDialogOptions {
  sureText?: string
  bottomBtn?: boolean
  /** A tap anywhere closes the notice; so it does by itself where there is no button. */
  isPop?: boolean
}

/** The app's notice, with one button or none. Completes when it has been closed. */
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
