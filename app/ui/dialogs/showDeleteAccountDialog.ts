import { StorageManager } from '../../core/StorageManager'
import { showTextToast } from '../../core/toast'
import type { TextValue } from '../fields/bind'
import { showInputDialog } from './showInputDialog'

/** Where the user's number is known and not masked, no other one will do. */
function isOwnNumber(typed: string): boolean {
  const own = StorageManager.userLoginEntity?.realPhoneNumber ?? ''
  return /^\d+$/.test(own) ? typed === own : typed !== ''
}

/** Asks for the user's own phone number before the account is deleted. Answers true only when it was right and confirmed. */
export function showDeleteAccountDialog(mobile: TextValue): Promise<boolean> {
  return showInputDialog(mobile, {
    title: '确认注销账号吗？',
    note: '注销账号将无法登录和使用Quillory',
    hintText: '请输入当前登录手机号',
    keyboardType: 'phone',
    isDangerous: true,
    cancelText: '放弃注销',
    sureText: '确定注销',
    onSure: () => {
      const isRight = isOwnNumber(mobile.value)
      if (!isRight) showTextToast('请输入正确的手机号')
      return isRight
    },
  })
}
