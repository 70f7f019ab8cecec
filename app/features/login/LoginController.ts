import { observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, withoutIndicator } from '../../core/BaseController'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showErrorToast, showTextToast } from '../../core/pages/toast'
import { UserLoginEntity } from '../../records/user'
import { WechatTools } from '../../services/WechatTools'
import { goHome } from './goHome'
import { showImOffLineDialog } from './showImOffLineDialog'

const phoneBoundElsewhereCode = 423
const authorisationLostCode = 424

/** Base class of the controllers of all pages that can log in. */
export abstract class LoginController<Args> extends BaseController<Args> {
  @observable accessor phone = ''
  private isLoggingIn = false

  /** Only one login runs at a time. If the user switches to another login page meanwhile, the response is ignored. */
  protected async logIn(path: string, params: object, onFail?: (text: string, code: number) => void) {
    if (this.isLoggingIn) return
    this.isLoggingIn = true
    const requestLogin = async () => {
      const { succeeded, result } = await this.readByPost(UserLoginEntity, path, { params, onFail, ...withoutIndicator })
      if (!succeeded || this.isClosed) return
      if (result?.token) await goHome(result)
      else showErrorToast('登录失败，请重试')
    }
    try {
      await showLoadingDuring(requestLogin())
    } finally {
      this.isLoggingIn = false
    }
  }

  protected logInByWechat(params: object, onRefused?: (code: number) => void) {
    return this.logIn('/publicApi/login/appWechat', params, (text, code) => {
      if (this.isClosed) return
      onRefused?.(code)
      if (code === phoneBoundElsewhereCode) void showImOffLineDialog()
      if (code === authorisationLostCode) void this.authoriseAnew()
      showTextToast(text)
    })
  }

  protected abstract wechatLogin(loginCode: string): unknown

  /** Called if the WeChat authorisation has expired. The user confirms again in WeChat, and the login continues. */
  private async authoriseAnew() {
    await StorageManager.clearWechatToken()
    const loginCode = await WechatTools.wechatLogin({ fresh: true })
    if (loginCode) await this.wechatLogin(loginCode)
  }
}
