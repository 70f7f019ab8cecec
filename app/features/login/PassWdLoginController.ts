import { observable } from 'mobx'
import { showTextToast } from '../../core/pages/toast'
import { LoginFormController } from './LoginFormController'

export class PassWdLoginController extends LoginFormController {
  @observable accessor password = ''

  passwordLogin = () => {
    if (!this.phone) return showTextToast('请输入账号')
    if (!this.password) return showTextToast('请输入密码')
    if (!this.isAgree) return void this.askForAgreement()
    return this.logIn('/publicApi/login/password', { phoneNumber: this.phone, password: this.password })
  }
}
