import { endAccount } from '../../core/account/leaveAccount'
import type { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { showSelectDialogNew } from '../../ui/dialogs/showSelectDialogNew'

const noAnswer = -1

/** Asks first. Without an answer of the back end's, the user is signed out all the same. */
export async function signOut(controller: BaseController) {
  if (!(await showSelectDialogNew('确定退出登录？', { title: '操作提示' }))) return
  const isSignedOut = await controller.submit('/appapi/logout', {
    once: true,
    onFail: (text, code) => (code === noAnswer ? endAccount() : showTextToast(text)),
  })
  if (isSignedOut) endAccount()
}
