import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { pushOffAllNamed } from '../../core/navigator'
import { StorageManager } from '../../core/StorageManager'
import { showTextToast } from '../../core/toast'
import { any } from '../../records/mapping'

export class ModifyLoginPassWordController extends BaseController {
  @observable accessor oldPassword = ''
  @observable accessor newPassword = ''
  /** The back end insists on a new password: only a change leads out of the page. */
  readonly isForced = this.args === true

  updatePassword = async () => {
    if (!this.oldPassword) return showTextToast('请输入旧密码')
    if (!this.newPassword) return showTextToast('请输入新密码')
    const params = { password: this.newPassword, oldPassword: this.oldPassword }
    const { succeeded, msg } = await this.postRequest(any, '/appapi/appUser/updatePassword', { params })
    if (!succeeded) return
    showTextToast(msg || '操作成功')
    StorageManager.clearUserDetails()
    pushOffAllNamed('/login')
  }
}
