import { observable } from 'mobx'
import { LoginController } from './LoginController'

/** Opened with the code of a WeChat login that has no phone number yet. */
export class WechatBindPhoneController extends LoginController<string | undefined> {
  @observable accessor password = ''
  @observable accessor code = ''
  /** 0: the phone number is proven with the password, 1: with a text message's code. */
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
