import type { ReactNode } from 'react'
import { DialogBody } from '../../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../../ui/dialogs/showConfirmDialog'

/** Asks whether to delete download records. `content` may contain further choices. */
export async function showConfirmSureDialog2(content: ReactNode): Promise<boolean> {
  const title = '删除下载记录'
  const body = (
    <DialogBody title={title} titleStyle={{ fontSize: 16, fontWeight: 500 }}>
      {content}
    </DialogBody>
  )
  return (await showConfirmDialog(body, { round: true, closing: 'locked', label: title, isDangerous: true })) === true
}
