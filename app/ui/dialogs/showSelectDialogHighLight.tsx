import { openUserAgreement, userAgreement } from '../agreements'
import { LinkedText } from '../LinkedText'
import { DialogBody } from './DialogBody'
import { showConfirmDialog } from './showConfirmDialog'

/** Asks the user to accept the user agreement, with a link to it. Resolves to whether the user accepted. */
export async function showSelectDialogHighLight(openAgreement = () => openUserAgreement({ color: true })): Promise<boolean> {
  const body = (
    <DialogBody title="提示" style={{ textAlign: 'center', textWrap: 'balance' }}>
      <LinkedText text={`请阅读并同意${userAgreement}`} link={userAgreement} onTap={openAgreement} />
    </DialogBody>
  )
  return (await showConfirmDialog(body, { sureText: '同意', label: '提示' })) === true
}
