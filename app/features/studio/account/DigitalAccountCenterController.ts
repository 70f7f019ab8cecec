import { BaseController } from '../../../core/BaseController'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { signOut } from '../../../ui/signOut'

/** Opened with what is known of the user already. */
export class DigitalAccountCenterController extends BaseController<HumanUserInfoEntity | undefined> {
  private readonly info = this.answerOf(HumanUserInfoEntity, '/appapi/humanUser/getInfo')

  get user() {
    return this.info.value ?? this.args
  }

  /** The studio has no login of its own: this ends the app's. */
  logout = () => signOut(this, { title: '退出登录', text: '是否要退出登录？', cancelText: '暂不退出', sureText: '退出登录' })
}
