import { BaseController } from '../../../core/BaseController'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { signOut } from '../../../ui/signOut'

/** The page is opened with the user's data, if they have loaded already. */
export class DigitalAccountCenterController extends BaseController<HumanUserInfoEntity | undefined> {
  private readonly info = this.remoteValue(HumanUserInfoEntity, '/appapi/humanUser/getInfo')

  get user() {
    return this.info.value ?? this.args
  }

  /** Logs out of the whole app, because the studio has no login of its own. */
  logout = () => signOut(this, { title: '退出登录', text: '是否要退出登录？', cancelText: '暂不退出', sureText: '退出登录' })
}
