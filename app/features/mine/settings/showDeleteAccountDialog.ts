import { showErrorToast } from '../../../core/pages/toast'
import { showInputDialog } from '../../../ui/dialogs/showInputDialog'
import type { TextValue } from '../../../ui/fields/bind'

/**
 * Asks for the user's phone number before the account is deleted. Only the back end can check the number, because the app
 * does not know it for every account.
 */
export function showDeleteAccountDialog(mobile: TextValue): Promise<boolean> {
  return showInputDialog(mobile, {
    title: '确认注销账号吗？',
    note: '注销账号将无法登录和使用Quillory',
    hintText: '请输入当前登录手机号',
    keyboardType: 'phone',
    isDangerous: true,
    cancelText: '放弃注销',
    sureText: '确定注销',
    onSure: () => Boolean(mobile.value) || showErrorToast('请输入正确的手机号'),
  })
}
