import { SingleAnswer } from '../../../core/answers/SingleAnswer'
import { BaseController, inBackground, type Manner } from '../../../core/BaseController'
import { copyContext } from '../../../core/helpers/copyContext'
import type { GoodsListModel } from '../../../records/shop'
import type { OrderDetailArguments } from '../shared/arguments'
import { CustomerService } from '../shared/CustomerService'
import { openGoods } from '../shared/openGoods'
import { OrderActions } from './OrderActions'
import { readOrder } from './readOrder'

export class OrderDetailController extends BaseController<OrderDetailArguments> {
  readonly order = this.withPage(new SingleAnswer({ ask: (_, manner: Manner) => readOrder(this, this.args.orderSn, manner) }), {
    followsChanges: true,
  })
  readonly service = new CustomerService(this)
  readonly actions = new OrderActions(this, () => this.order.read(inBackground))

  override onInit() {
    void this.service.readAhead()
  }

  copy = (text: string | null) => void copyContext(text ?? '')

  openGoods = ({ idGoods }: GoodsListModel) => openGoods(idGoods, '商品ID有误')
}
