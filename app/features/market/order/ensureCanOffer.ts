import { refreshUser } from '../../../core/account/refreshUser'
import { StorageManager } from '../../../core/account/StorageManager'
import type { BaseController } from '../../../core/BaseController'
import { createTopRouteCheck, pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { underReviewStatus } from '../shared/underReviewStatus'

const lawyerUserType = '2'

/** Whether the user may take orders, which only verified lawyers can. Otherwise says why not, or leads to the verification. */
export async function ensureCanOffer(controller: BaseController<any>): Promise<boolean> {
  if (StorageManager.isRecruited === false) return showErrorToast(StorageManager.recruitedHint || '请到QuilloryAPP中应征哦')
  if (!StorageManager.isLoggedIn) return false
  const isOnTop = createTopRouteCheck()
  const { result: user } = await refreshUser(controller)
  if (!user || !isOnTop()) return false
  const { isRealname, userType, autherizedStatus } = user

  if (!isRealname) {
    void pushNamed('/realAuth')
    return userType === lawyerUserType ? showErrorToast('请先实名认证') : false
  }
  if (userType === lawyerUserType) return true
  if (autherizedStatus === underReviewStatus) return showErrorToast('律师认证审核中，通过后即可接单')
  if (await showSelectDialogNew('接单需要完成律师认证哦', { title: '温馨提示', sureText: '去认证' })) void pushNamed('/lawyerAuth')
  return false
}
