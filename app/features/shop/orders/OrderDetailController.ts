import { BaseController, type RequestVisibility, withoutIndicator } from '../../../core/BaseController'
import { copyContext } from '../../../core/helpers/copyContext'
import { RemoteValue } from '../../../core/remoteValues/RemoteValue'
import type { GoodsListModel } from '../../../records/shop'
import type { OrderDetailArguments } from '../shared/arguments'
import { CustomerService } from '../shared/CustomerService'
import { openGoods } from '../shared/openGoods'
import { OrderActions } from './OrderActions'
import { readShopOrder } from './readShopOrder'

export class OrderDetailController extends BaseController<OrderDetailArguments> {
  readonly order = this.attachValue(
    new RemoteValue({ request: (_, visibility: RequestVisibility) => readShopOrder(this, this.args.orderSn, visibility) }),
    {
      followsChanges: true,
    },
  )
  readonly service = new CustomerService(this)
  readonly actions = new OrderActions(this, () => this.order.load(withoutIndicator))

  override onInit() {
    void this.service.preload()
  }

  copy = (text: string | null) => void copyContext(text ?? '')

  openGoods = ({ idGoods }: GoodsListModel) => openGoods(idGoods, '商品ID有误')
}
