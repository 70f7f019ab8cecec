import { AgreePrivacy } from '../../core/events'
import { pop } from '../../core/pages/navigator'
import { openPrivacyPolicy } from '../../ui/agreements'
import { DialogBody } from '../../ui/dialogs/DialogBody'
import { showConfirmDialog } from '../../ui/dialogs/showConfirmDialog'
import { LinkedText } from '../../ui/LinkedText'

const title = '我们将充分尊重并保护您的隐私，请您放心'
const text = '您可再次查看《隐私政策》全文如果您同意我们的政策内容后，您可以继续使用Quillory'

/** Asks for consent to the privacy policy. If the user refuses, the page closes too, unless it is the only one. */
export async function showFirstAgreeDialogHighLight(openPolicy = () => openPrivacyPolicy()): Promise<boolean> {
  const body = (
    <DialogBody title={title}>
      <LinkedText text={text} link="《隐私政策》" onTap={openPolicy} />
    </DialogBody>
  )
  const hasAgreed = await showConfirmDialog(body, { cancelText: '仍不同意', sureText: '同意并继续使用', closing: 'locked', label: title })
  if (hasAgreed === true) AgreePrivacy.fire('agree')
  if (hasAgreed === false) pop()
  return hasAgreed === true
}
