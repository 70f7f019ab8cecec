import { DialogBody } from './DialogBody'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'

/** A notice with one button, which alone closes it. Completes when it was tapped. */
export async function showSureDialogNew(content: string, { title, sureText = '确定' }: { title?: string; sureText?: string } = {}) {
  const { closed } = showDialog(
    (close) => (
      <>
        <DialogBody title={title}>{content}</DialogBody>
        <DialogButtons buttons={[{ text: sureText, onTap: () => close(), primary: true }]} />
      </>
    ),
    { closing: 'locked', label: title ?? content },
  )
  await closed
}
