import { showInputDialog } from '../../../../ui/dialogs/showInputDialog'
import type { TextValue } from '../../../../ui/fields/bind'

/** Asks for a new name. Closes once `save` has resolved to true. Resolves to whether the user has confirmed the name. */
export function showEditFigureNameDialog(name: TextValue, save: () => unknown = () => true): Promise<boolean> {
  return showInputDialog(name, {
    title: '重命名',
    hintText: '请输入新的名称',
    isBoxed: true,
    cancelText: '取消',
    sureText: '确定',
    closing: 'guarded',
    onSure: save,
  })
}
