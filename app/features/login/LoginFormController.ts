import { autorun, observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { AgreePrivacy } from '../../core/events'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { WechatTools } from '../../services/WechatTools'
import { showSelectDialogHighLight } from '../../ui/dialogs/showSelectDialogHighLight'
import { LoginController } from './LoginController'

const wechatHasNoPhone = 422

/** The login form, whatever the phone number is proven with. It opens with the number typed so far, also after the phone has ended the app. */
export abstract class LoginFormController extends LoginController<unknown> {
  /** The user agreement is accepted, for this login only. */
  @observable accessor isAgree = false

  abstract passwordLogin(): unknown

  override onInit() {
    if (typeof this.args === 'string') this.phone = this.args
    this.untilClosed(autorun(() => (this.route.args = this.phone)))
    requestIdleCallback(() => void navigator.fetchPages())
  }

  /** Who refused the terms at the first start, and accepts them to log in, has accepted them. */
  setAgree = (isAgree: boolean) => {
    this.isAgree = isAgree
    if (isAgree && !StorageManager.agreePrivacy) AgreePrivacy.fire('agree')
  }

  protected async askForAgreement(): Promise<boolean> {
    if (!this.isAgree && (await showSelectDialogHighLight())) this.setAgree(true)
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
