import type { BaseController } from '../../core/BaseController'
import { pushOffAllNamed } from '../../core/navigator'
import { StorageManager } from '../../core/StorageManager'
import { showTextToast } from '../../core/toast'
import { any } from '../../records/mapping'
import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'

const noAnswer = -1

/** Ends the session on this phone. */
export function leaveAccount() {
  StorageManager.clearUserDetails()
  pushOffAllNamed('/login')
}

/** Asks first. Without an answer of the back end's, the user is signed out all the same. */
export async function signOut(controller: BaseController) {
  if (!(await showSelectDialogNew('确定退出登录？', { title: '操作提示' }))) return
  await controller.postRequest(any, '/appapi/logout', {
    once: true,
    onSuccess: ({ msg }) => {
      showTextToast(msg || '操作成功')
      leaveAccount()
    },
    onFail: (text, code) => (code === noAnswer ? leaveAccount() : showTextToast(text)),
  })
}
