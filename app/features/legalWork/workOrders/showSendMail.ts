import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import type { TextValue } from '../../../ui/fields/bind'

/** Asks for an e-mail address. Closes and resolves to true once `send` has succeeded. */
export function showSendMail(email: TextValue, send: () => unknown): Promise<boolean> {
  return showInputDialog(email, {
    hintText: '请输入邮箱',
    keyboardType: 'email',
    cancelText: '取消发送',
    sureText: '确定发送',
    onSure: send,
  })
}
