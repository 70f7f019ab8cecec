import { observable, when } from 'mobx'
import { returnToLogin } from '../../core/account/returnToLogin'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { CommonRequest } from '../../core/requests/CommonRequest'

export class ModifyLoginPassWordController extends BaseController {
  @observable accessor oldPassword = ''
  @observable accessor newPassword = ''
  /** Whether the back end demands a new password. The user can't close the page as long as the demand lasts. */
  readonly isForced = this.args === true

  override onInit() {
    if (!this.isForced) return
    this.route.onBack = () => {}
    const isDemandOver = () => StorageManager.commonConfigEntity !== null && !StorageManager.commonConfigEntity.isUpdatePass
    this.addCleanup(when(isDemandOver, this.leave))
  }

  updatePassword = async () => {
    if (!this.oldPassword) return showTextToast('请输入旧密码')
    if (!this.newPassword) return showTextToast('请输入新密码')
    const params = { password: this.newPassword, oldPassword: this.oldPassword }
    /** Only a change that the back end demanded can be checked: `isUpdatePass` is false afterwards. */
    const hasHappened = async () => this.isForced && (await CommonRequest.getCommonConfig())?.isUpdatePass === false
    if (await this.submit('/appapi/appUser/updatePassword', { params, hasHappened })) returnToLogin()
  }
}
