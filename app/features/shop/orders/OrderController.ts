import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { showErrorToast } from '../../../core/pages/toast'
import { type OrderModel, OrderPageEntity } from '../../../records/shop'
import type { OrderDetailArguments, OrderListArguments } from '../shared/arguments'
import { MallRoutes } from '../shared/MallRoutes'
import { OrderActions } from './OrderActions'

/** The index of a tab is the status of its orders; 0 means all. */
export const orderTabs = ['全部', '待付款', '待发货', '待收货', '已完成']

export class OrderController extends BaseController<OrderListArguments | undefined> {
  readonly orders = new FilteredLists<OrderModel, object>(this, {}, () => orderTabs.map((_, status) => this.ordersWithStatus(status)), {
    tab: this.args?.tab,
  })
  readonly actions = new OrderActions(this, ({ id }) => this.orders.shownList.refreshRow(id))

  private ordersWithStatus(status: number) {
    const getParams = () => (status ? { orderStatus: status } : {})
    return this.pagesOf(OrderPageEntity, '/appapi/mallUser/order/getOrders', { method: 'get', getParams })
  }

  openOrder = async ({ id, orderSn }: OrderModel) => {
    if (!orderSn) return void showErrorToast('订单信息有误')
    const { shownList } = this.orders
    await MallRoutes.pushTo('/shopOrderDetail', { orderSn } satisfies OrderDetailArguments)
    await shownList.refreshRow(id)
  }
}
