import { DialogBody } from '../../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../../ui/dialogs/showConfirmDialog'

/** Asks whether headquarters should join a mediation. */
export async function showSelectDialogNew2(): Promise<boolean> {
  const title = '是否要总部参与调解'
  const body = (
    <DialogBody title={title} titleStyle={{ fontSize: 16 }} style={{ textAlign: 'center', textWrap: 'balance' }}>
      若该群客户需要总部参与调解服务，请点击“发起调解”
    </DialogBody>
  )
  return (await showConfirmDialog(body, { sureText: '发起调解', round: true, label: title })) === true
}
