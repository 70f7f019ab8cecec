import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { signOut } from '../../../ui/signOut'

/** Opened with what is known of the user already. */
export class DigitalAccountCenterController extends BaseController<HumanUserInfoEntity | undefined> {
  @observable accessor user = this.args ?? null

  override async onInit() {
    const { result } = await this.postRequest(HumanUserInfoEntity, '/appapi/humanUser/getInfo')
    if (result) this.user = result
  }

  /** The studio has no login of its own: this ends the app's. */
  logout = () => signOut(this, { title: '退出登录', text: '是否要退出登录？', cancelText: '暂不退出', sureText: '退出登录' })
}
