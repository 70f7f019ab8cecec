import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import type { OrderModel } from '../../../records/shop'
import { Form } from '../../../ui/forms/Form'
import { AddressFormPage } from '../addresses/AddressFormPage'
import { confirmRestoringChanges } from '../addresses/confirmRestoringChanges'
import { recipientName, recipientPhone, recipientRegion, recipientStreet, regionOf } from '../addresses/recipientFields'
import { findOrder } from './readOrder'

const recipientOf = ({ consignee, mobile, areaCode, addressDetail }: OrderModel) => [consignee, mobile, areaCode, addressDetail].join('\n')

/** Changes the recipient of an unpaid order. Is opened with the order. */
class EditOrderController extends BaseController<OrderModel> {
  private readonly order = this.args
  readonly form = new Form(
    this,
    `editOrder ${this.order.orderSn}`,
    {
      consignee: recipientName(),
      mobile: recipientPhone(),
      region: recipientRegion(),
      addressDetail: recipientStreet(),
    },
    {
      about: `recipient of ${this.order.orderSn}`,
      confirmRestore: confirmRestoringChanges,
      hasHappened: async (sent) =>
        (await findOrder(this, this.order.orderSn!, (order) => recipientOf(order) === recipientOf(sent))) !== null,
      start: {
        consignee: this.order.consignee ?? '',
        mobile: this.order.mobile ?? '',
        region: regionOf(this.order),
        addressDetail: this.order.addressDetail ?? '',
      },
    },
  )

  save = () => this.form.send('/appapi/mallUser/order/updateOrderAddress', { orderSn: this.order.orderSn }, '操作成功')
}

export const EditOrderPage = () => <AddressFormPage title="修改订单" address={useController(EditOrderController)} />
