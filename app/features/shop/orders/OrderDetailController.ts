import { observableRef } from 'mobx'
import { BaseController, inBackground } from '../../../core/BaseController'
import { copyContext } from '../../../core/copyContext'
import type { GoodsListModel, OrderDetailModel } from '../../../records/shop'
import { PaymentSettled } from '../../../services/payments/AwaitedPayments'
import type { OrderDetailArguments } from '../shared/arguments'
import { CustomerService } from '../shared/CustomerService'
import { openGoods } from '../shared/openGoods'
import { OrderActions } from './OrderActions'
import { readOrder } from './readOrder'

export class OrderDetailController extends BaseController<OrderDetailArguments> {
  @observableRef accessor order: OrderDetailModel | null = null
  readonly service = new CustomerService(this)
  readonly actions = new OrderActions(this, () => this.read(inBackground))
  private reads = 0

  override onInit() {
    this.readPage(() => this.read())
    this.untilClosed(PaymentSettled.on(({ order }) => order === this.args.orderSn && void this.read(inBackground)))
  }

  read = async (options = {}) => {
    const run = ++this.reads
    const { result } = await readOrder(this, this.args.orderSn, options)
    if (!result || run !== this.reads) return
    if (!this.order) void this.service.readAhead()
    this.order = result
  }

  copy = (text: string | null) => void copyContext(text ?? '')

  openGoods = ({ idGoods }: GoodsListModel) => openGoods(idGoods, '商品ID有误')
}
