import { refreshUser } from '../../../core/account/refreshUser'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly, type RequestVisibility, withoutIndicator } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { RemoteValue } from '../../../core/remoteValues/RemoteValue'
import { decimalText } from '../../../records/mapping'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'

/** The user's account in the marketplace. */
export class BillMineController extends BaseController {
  private readonly userDetails = this.attachValue(
    new RemoteValue({ request: (_, visibility: RequestVisibility) => refreshUser(this, visibility) }),
    {
      followsChanges: true,
    },
  )

  override onInit() {
    this.addCleanup(LawMarketOrderPush.on(() => void this.userDetails.load(quietly))) // an order may have been paid out
  }

  refresh = () => this.userDetails.load(withoutIndicator)

  /** The balance in yuan, as text; undefined while it is unknown. */
  get balance(): string | undefined {
    const { usableMoney } = StorageManager.userLoginEntity ?? {}
    return usableMoney == null ? undefined : decimalText(usableMoney)
  }

  openWallet = async () => {
    await pushNamed('/myWallet', { args: this.balance })
    if (!this.isClosed) await this.refresh()
  }

  authenticate = async () => {
    if (StorageManager.userLoginEntity?.isRealname) return showTextToast('已实名认证')
    if (await pushNamed('/realAuth')) await this.refresh()
  }
}
