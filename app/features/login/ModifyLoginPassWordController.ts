import { observable, when } from 'mobx'
import { leaveAccount } from '../../core/account/leaveAccount'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { CommonRequest } from '../../core/requests/CommonRequest'

export class ModifyLoginPassWordController extends BaseController {
  @observable accessor oldPassword = ''
  @observable accessor newPassword = ''
  /** The back end insists on a new password: only a change leads out of the page, as long as it does. */
  readonly isForced = this.args === true

  override onInit() {
    if (!this.isForced) return
    this.route.onBack = () => {}
    const isOver = () => StorageManager.commonConfigEntity !== null && !StorageManager.commonConfigEntity.isUpdatePass
    this.untilClosed(when(isOver, this.leave))
  }

  updatePassword = async () => {
    if (!this.oldPassword) return showTextToast('请输入旧密码')
    if (!this.newPassword) return showTextToast('请输入新密码')
    const params = { password: this.newPassword, oldPassword: this.oldPassword }
    /** Only who had to change it can be told that it is done. */
    const hasHappened = async () => this.isForced && (await CommonRequest.getCommonConfig())?.isUpdatePass === false
    if (await this.submit('/appapi/appUser/updatePassword', { params, hasHappened })) leaveAccount()
  }
}
