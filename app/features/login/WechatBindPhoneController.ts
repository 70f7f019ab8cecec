import { observable } from 'mobx'
import { LoginController } from './LoginController'

/** Binds a phone number to a WeChat account. The page's argument is the code of the WeChat login. */
export class WechatBindPhoneController extends LoginController<string | undefined> {
  @observable accessor password = ''
  @observable accessor code = ''
  /** 0: the phone number is verified with the password, 1: with an SMS code. */
  @observable accessor bindType = 0

  get canBind() {
    return Boolean(this.phone && (this.bindType === 0 ? this.password : this.code))
  }

  bindPhone = () => this.wechatLogin(this.args)

  protected wechatLogin(loginCode: string | undefined) {
    return this.logInByWechat({
      loginCode: loginCode ?? null,
      accessToken: '',
      phoneNumber: this.phone,
      password: this.bindType === 0 ? this.password : null,
      smsCode: this.bindType === 1 ? this.code : null,
    })
  }
}
