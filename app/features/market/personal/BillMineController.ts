import { observableRef } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, inBackground, type Manner, quietly } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { decimalText } from '../../../records/mapping'
import { UserLoginEntity } from '../../../records/user'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'

/** The user as the marketplace knows them. */
export class BillMineController extends BaseController {
  /** As the back end last gave them. */
  @observableRef private accessor userDetails: UserLoginEntity | null = null

  /** Until the back end has answered, the user as the phone remembers them. */
  get user() {
    return this.userDetails ?? StorageManager.userLoginEntity
  }

  override onInit() {
    this.readPage(() => this.getUserInfo())
    this.untilClosed(LawMarketOrderPush.on(() => void this.getUserInfo(quietly))) // it may be that an order was paid out
  }

  private getUserInfo = async (options: Manner = {}): Promise<boolean> => {
    const { succeeded, result } = await this.postRequest(UserLoginEntity, '/appapi/appUser/details', options)
    if (!result) return succeeded
    this.userDetails = result
    const { vipType, userType, autherizedStatus, autherizedUserType, myGroupTotal, usableMoney } = result
    void StorageManager.updateUser({ vipType, userType, autherizedStatus, autherizedUserType, myGroupTotal, usableMoney })
    return true
  }

  refresh = () => this.getUserInfo(inBackground)

  /** In yuan, as it stands; nothing while it is unknown. */
  get balance(): string | undefined {
    const { usableMoney } = this.user ?? {}
    return usableMoney == null ? undefined : decimalText(usableMoney)
  }

  openWallet = async () => {
    await pushNamed('/myWallet', { args: this.balance })
    if (!this.isClosed) await this.refresh()
  }

  authenticate = async () => {
    if (this.user?.isRealname) return showTextToast('已实名认证')
    if (await pushNamed('/realAuth')) await this.refresh()
  }
}
