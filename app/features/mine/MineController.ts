import { observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController, inBackground, type Manner } from '../../core/BaseController'
import { LoginSuccess } from '../../core/events'
import { pushNamed } from '../../core/pages/navigator'
import { UserLoginEntity } from '../../records/user'

export class MineController extends BaseController {
  /** As the back end last gave it. */
  @observable accessor userInfo: UserLoginEntity | null = null

  /** Whom the page shows: until the back end has answered, the user as the phone remembers them. */
  get user(): UserLoginEntity | null {
    return StorageManager.isLoggedIn ? (this.userInfo ?? StorageManager.userLoginEntity) : null
  }

  override onInit() {
    if (StorageManager.isLoggedIn) void this.getUserInfo()
    this.untilClosed(LoginSuccess.on(this.onRefresh))
  }

  async getUserInfo(options: Manner = {}): Promise<boolean> {
    const { succeeded, result } = await this.postRequest(UserLoginEntity, '/appapi/appUser/details', options)
    if (result) this.userInfo = result
    if (result?.userId && result.userId === StorageManager.userLoginEntity?.userId) {
      const { nickname, avatar } = result
      void StorageManager.updateUser({ nickname, avatar })
    }
    return succeeded
  }

  onRefresh = () => this.getUserInfo(inBackground)

  openAccount = async () => {
    if (await pushNamed('/accountInfo', { args: this.user })) await this.onRefresh()
  }
}
