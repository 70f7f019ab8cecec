import { observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { showTextToast } from '../../core/pages/toast'
import { LoginFormController } from './LoginFormController'
import { showFirstAgreeDialogHighLight } from './showFirstAgreeDialogHighLight'

export class VerificationCodeLoginController extends LoginFormController {
  @observable accessor code = ''

  override onInit() {
    super.onInit()
    if (!StorageManager.agreePrivacy) void showFirstAgreeDialogHighLight()
  }

  passwordLogin = () => {
    if (!this.phone) return showTextToast('请输入手机号')
    if (!this.code) return showTextToast('请输入验证码')
    if (!this.isAgree) return void this.askForAgreement()
    return this.logIn('/publicApi/login/smsCode', {
      phoneNumber: this.phone,
      smsCode: this.code,
      deviceImei: StorageManager.deviceInfoEntity?.deviceImei ?? null,
    })
  }
}
