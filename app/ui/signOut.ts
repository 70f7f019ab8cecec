import { isSigningOut } from '../core/account/accountStore'
import { completeSignOut } from '../core/account/returnToLogin'
import { signOutWarnings } from '../core/account/signOutWarnings'
import type { BaseController } from '../core/BaseController'
import { showErrorToast } from '../core/pages/toast'
import { chat } from '../platform/chat'
import { showSelectDialogNew } from './dialogs/showSelectDialogNew'

const noResponse = -1

interface Question {
  text?: string
  title?: string
  cancelText?: string
  sureText?: string
}

/** Returns a warning if messages are not confirmed by the chat service yet, because signing out deletes them. */
async function getUnsentWarning(): Promise<string> {
  const count = await chat.unsentCount()
  return count ? `还有${count}条聊天消息尚未确认发出或撤回，退出后将不再重试。` : ''
}

/**
 * Signs out after a confirmation, even if the back end does not respond. The chat is paused meanwhile, because it would send the
 * unsent messages. It resumes only if the back end refuses.
 */
export async function signOut(controller: BaseController<any>, { text = '确定退出登录？', ...options }: Question = {}) {
  const isSignedOut = await controller.submit('/appapi/logout', {
    async confirm() {
      const warnings = [await getUnsentWarning(), ...signOutWarnings.map((getWarning) => getWarning())]
      const isSure = await showSelectDialogNew(warnings.join('') + text, { title: '操作提示', isDangerous: true, ...options })
      if (isSure) chat.pause()
      isSigningOut.set(isSure)
      return isSure
    },
    onFail: (message, code) => (code === noResponse ? completeSignOut() : showErrorToast(message)),
  })
  if (isSignedOut) return completeSignOut()
  isSigningOut.set(false)
  chat.resume()
}
