import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import type { OrderModel } from '../../../records/shop'
import { Form } from '../../../ui/forms/Form'
import { AddressFormPage } from '../addresses/AddressFormPage'
import { confirmRestoringChanges } from '../addresses/confirmRestoringChanges'
import {
  addressRegionOf,
  recipientNameField,
  recipientPhoneField,
  recipientRegionField,
  recipientStreetField,
} from '../addresses/recipientFields'
import { findOrder } from './readShopOrder'

const recipientOf = ({ consignee, mobile, areaCode, addressDetail }: OrderModel) => [consignee, mobile, areaCode, addressDetail].join('\n')

/** Changes the recipient of an unpaid order. The page is opened with the order. */
class EditOrderController extends BaseController<OrderModel> {
  private readonly order = this.args
  readonly form = new Form(
    this,
    `editOrder ${this.order.orderSn}`,
    {
      consignee: recipientNameField(),
      mobile: recipientPhoneField(),
      region: recipientRegionField(),
      addressDetail: recipientStreetField(),
    },
    {
      subject: `recipient of ${this.order.orderSn}`,
      confirmRestore: confirmRestoringChanges,
      hasHappened: async (sentOrder) =>
        (await findOrder(this, this.order.orderSn!, (order) => recipientOf(order) === recipientOf(sentOrder))) !== null,
      start: {
        consignee: this.order.consignee ?? '',
        mobile: this.order.mobile ?? '',
        region: addressRegionOf(this.order),
        addressDetail: this.order.addressDetail ?? '',
      },
    },
  )

  save = () => this.form.send('/appapi/mallUser/order/updateOrderAddress', { orderSn: this.order.orderSn }, '操作成功')
}

export const EditOrderPage = () => <AddressFormPage title="修改订单" address={useController(EditOrderController)} />
