import { observable } from 'mobx'
import { navigator, pushNamed } from '../../core/navigator'
import { StorageManager } from '../../core/StorageManager'
import { WechatTools } from '../../services/WechatTools'
import { showSelectDialogHighLight } from '../../ui/dialogs/showSelectDialogHighLight'
import { LoginController } from './LoginController'

const wechatHasNoPhone = 422

/** The login form, whatever the phone number is proven with. It opens with the number typed so far. */
export abstract class LoginFormController extends LoginController<unknown> {
  /** The user agreement is accepted, for this login only. */
  @observable accessor isAgree = false

  abstract passwordLogin(): unknown

  override onInit() {
    if (typeof this.args === 'string') this.phone = this.args
    requestIdleCallback(() => void navigator.fetchPages())
  }

  protected async askForAgreement(): Promise<boolean> {
    this.isAgree ||= await showSelectDialogHighLight()
    return this.isAgree
  }

  openWechat = async () => {
    if (!(await this.askForAgreement())) return
    const code = await WechatTools.wechatLogin()
    if (code !== null) await this.wechatLogin(code)
  }

  /** The code is empty while an earlier login in WeChat still counts. */
  protected wechatLogin(loginCode: string) {
    const accessToken = loginCode ? null : StorageManager.wechatAccessToken
    return this.logInByWechat(
      { loginCode, accessToken, phoneNumber: '', password: '', invitationCode: '', registerChannel: '1' },
      (code) => code === wechatHasNoPhone && void pushNamed('/wechatBindPhone', { args: loginCode }),
    )
  }
}
