import { DialogBody } from '../../ui/dialogs/DialogBody'
import { DialogButtons } from '../../ui/dialogs/DialogButtons'
import { showDialog } from '../../ui/dialogs/showDialog'

const text = '该手机号已绑定其他微信号，您可以使用手机号登录，登录后解绑，解绑后再尝试绑定当前微信。'

/** Says that the phone number belongs to another WeChat account. Resolves once the dialog is closed. */
export async function showImOffLineDialog() {
  const { closed } = showDialog(
    (close) => (
      <>
        <DialogBody title="温馨提示" style={{ color: 'var(--text-soft)' }}>
          {text}
        </DialogBody>
        <DialogButtons round buttons={[{ text: '确定', onTap: () => close(), primary: true }]} />
      </>
    ),
    { closing: 'locked', label: '温馨提示' },
  )
  await closed
}
