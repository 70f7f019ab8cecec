import { readUser } from '../../core/account/readUser'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, withoutIndicator } from '../../core/BaseController'
import { LoginSuccess } from '../../core/events'
import { pushNamed } from '../../core/pages/navigator'
import { CommonRequest } from '../../core/requests/CommonRequest'

export class MineController extends BaseController {
  override onInit() {
    if (StorageManager.isLoggedIn) void readUser(this)
    this.addCleanup(LoginSuccess.on(this.onRefresh))
  }

  onRefresh = async () => {
    void CommonRequest.getPermissionList()
    return (await readUser(this, withoutIndicator)).succeeded
  }

  openAccount = async () => {
    if (await pushNamed('/accountInfo', { args: StorageManager.userLoginEntity })) await this.onRefresh()
  }
}
