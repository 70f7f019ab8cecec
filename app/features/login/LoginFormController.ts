import { autorun, observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { AgreePrivacy } from '../../core/events'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { WechatTools } from '../../services/WechatTools'
import { showSelectDialogHighLight } from '../../ui/dialogs/showSelectDialogHighLight'
import { LoginController } from './LoginController'

const noPhoneBoundCode = 422

/** Base class of the login forms. The typed phone number is kept in the route, so that it survives a restart of the app. */
export abstract class LoginFormController extends LoginController<unknown> {
  /** Whether the user agreement is accepted. Not stored, because the user has to accept it for every login. */
  @observable accessor isAgree = false

  abstract passwordLogin(): unknown

  override onInit() {
    if (typeof this.args === 'string') this.phone = this.args
    this.addCleanup(autorun(() => (this.route.args = this.phone)))
    requestIdleCallback(() => void navigator.fetchPages())
  }

  /** Accepting the agreement also accepts the privacy policy, if the user refused it at the first start. */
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
    const loginCode = await WechatTools.wechatLogin()
    if (loginCode !== null) await this.wechatLogin(loginCode)
  }

  /** `loginCode` is empty while the token of an earlier WeChat login is still valid. Then that token is sent. */
  protected wechatLogin(loginCode: string) {
    const accessToken = loginCode ? null : StorageManager.wechatAccessToken
    return this.logInByWechat(
      { loginCode, accessToken, phoneNumber: '', password: '', invitationCode: '', registerChannel: '1' },
      (errorCode) => errorCode === noPhoneBoundCode && void pushNamed('/wechatBindPhone', { args: loginCode }),
    )
  }
}
