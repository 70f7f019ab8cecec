import { observable } from 'mobx'
import { accountStore, deleteAccountData } from '../../../core/account/accountStore'
import { refreshUser } from '../../../core/account/refreshUser'
import { completeSignOut } from '../../../core/account/returnToLogin'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly, withoutIndicator } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { any } from '../../../records/mapping'
import { WechatBindEntity, WechatBindInfoEntity } from '../../../records/user'
import { WechatTools } from '../../../services/WechatTools'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { bind } from '../../../ui/fields/bind'
import { createReminderState } from './createReminderState'
import { showCodeSheet } from './showCodeSheet'
import { showDeleteAccountDialog } from './showDeleteAccountDialog'

const accountChangeSmsType = 5

export class SystemSetController extends BaseController {
  /** Whether the user gets reminders in WeChat, or null until that is known. */
  @observable accessor isBindMp: boolean | null = null
  private readonly reminders = createReminderState(this)
  private readonly wechatBinding = this.remoteValue(WechatBindInfoEntity, '/appapi/appUser/isBindWechat', withoutIndicator)
  /** The phone number that the user types to confirm the deletion of the account. */
  @observable accessor mobile = ''

  get isCodeLogin() {
    return StorageManager.userLoginEntity?.enableLogin ?? false
  }

  /** Whether the user can log in with WeChat, or null until that is known. */
  get isBindWechat(): boolean | null {
    return this.wechatBinding.isLoaded ? (this.wechatBinding.value?.isWxBind ?? false) : null
  }
  get wxNickname() {
    return this.wechatBinding.value?.wxNickname
  }

  openWechatNotify = async () => {
    await pushNamed('/wechatNotifySet', { args: this.isBindMp })
    await this.reminders.load()
  }

  /** Switches SMS login on or off. Switching it on requires a code sent to the phone. */
  changeCodeLogin = async () => {
    if (this.isCodeLogin) return this.cancelCodeLogin()
    if (!(await this.sendCode())) return
    const code = await showCodeSheet(this.sendCode)
    if (code) await this.openCodeLogin(code)
  }

  private sendCode = async (): Promise<boolean> => {
    const phoneNumber = StorageManager.userLoginEntity?.realPhoneNumber
    const params = { phoneNumber, path: '/mobileLogin', smsBizType: accountChangeSmsType }
    const { succeeded } = await this.change(any, '/publicApi/login/sendSmsCode', { params })
    if (succeeded) showTextToast('操作成功')
    return succeeded
  }

  private openCodeLogin = (code: string) => this.setCodeLogin(true, '/appapi/agentLogin/enableLogin', { code })
  private cancelCodeLogin = () => this.setCodeLogin(false, '/appapi/agentLogin/cancelLogin')

  private async setCodeLogin(enableLogin: boolean, path: string, extraParams = {}) {
    const params = { suid: StorageManager.userLoginEntity?.suid, ...extraParams }
    const hasHappened = async () => (await refreshUser(this, quietly)).result?.enableLogin === enableLogin
    if (await this.submit(path, { params, hasHappened })) void StorageManager.updateUser({ enableLogin })
  }

  deleteAccount = async () => {
    if (!(await showDeleteAccountDialog(bind<SystemSetController>(this, 'mobile')))) return
    const { login } = this
    const owner = accountStore.get('owner')
    // Once the account is deleted, any other request fails and ends the login, which cancels all requests of the login. This
    // request has a signal of its own, so that it is not cancelled: only its response tells whether to delete the local data.
    const response = QLYNetwork.request(any, '/appapi/appUser/trueDelete', {
      method: 'post',
      params: { mobile: this.mobile },
      isChange: true,
      home: true,
      login: new AbortController().signal,
      onFail: (reason) => login.aborted || showErrorToast(reason),
    })
    void this.showLoadingDuring(response)
    const { succeeded, msg } = await response
    if (!succeeded) return
    if (!login.aborted) {
      showTextToast(msg || '操作成功', 4)
      completeSignOut()
    } else if (accountStore.get('owner') === owner) deleteAccountData()
  }

  private checkBinding = async (isBound: boolean) => (await this.wechatBinding.load()) && this.isBindWechat === isBound

  wechatBind = async () => {
    const code = await WechatTools.wechatLogin({ fresh: true })
    if (!code) return
    const path = `/appapi/appUser/wechatBind/${encodeURIComponent(code)}`
    const { succeeded, result, msg } = await this.change(WechatBindEntity, path, { hasHappened: () => this.checkBinding(true) })
    if (!succeeded) return
    void this.wechatBinding.load()
    showTextToast(msg || '操作成功')
    if (!result) return // no token to store, so the next WeChat login requests one
    StorageManager.wechatAccessToken = result.accessToken
    StorageManager.wechatAccessTokenExpire = Number.parseInt(result.accessTokenExpire ?? '', 10) || null
  }

  wechatUnbind = async () => {
    const text = '解绑微信后将无法继续使用它登录该Quillory账号'
    const confirm = () => showSelectDialogNew(text, { title: '确定解除绑定？' })
    if (!(await this.submit('/appapi/appUser/wechatUnbind', { confirm, hasHappened: () => this.checkBinding(false) }))) return
    await StorageManager.clearWechatToken()
    await this.wechatBinding.load()
  }
}
