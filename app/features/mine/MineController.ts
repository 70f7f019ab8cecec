import { refreshUser } from '../../core/account/refreshUser'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, withoutIndicator } from '../../core/BaseController'
import { LoginSuccess } from '../../core/events'
import { pushNamed } from '../../core/pages/navigator'
import { CommonRequest } from '../../core/requests/CommonRequest'

export class MineController extends BaseController {
  override onInit() {
    if (StorageManager.isLoggedIn) void refreshUser(this)
    this.addCleanup(LoginSuccess.on(this.onRefresh))
  }

  onRefresh = async () => {
    void CommonRequest.getPermissionList()
    return (await refreshUser(this, withoutIndicator)).succeeded
  }

  openAccount = async () => {
    if (await pushNamed('/accountInfo', { args: StorageManager.userLoginEntity })) await this.onRefresh()
  }
}
