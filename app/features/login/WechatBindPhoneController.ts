import { observable } from 'mobx'
import { LoginController } from './LoginController'

/** Opened with the code of a WeChat login that has no phone number yet. */
export class WechatBindPhoneController extends LoginController<string | undefined> {
  @observable accessor password = ''
  @observable accessor code = ''
  @observable accessor bindType: 'password' | 'code' = 'password'

  get canBind() {
    return Boolean(this.phone && this[this.bindType])
  }

  wechatLogin = () =>
    this.logInByWechat({
      loginCode: this.args ?? null,
      accessToken: '',
      phoneNumber: this.phone,
      password: this.bindType === 'password' ? this.password : null,
      smsCode: this.bindType === 'code' ? this.code : null,
    })
}
