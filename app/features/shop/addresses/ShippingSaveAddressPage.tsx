import { BaseController } from '../../../core/BaseController'
import { useController } from '../../../core/pages/NavigatorView'
import { AddressFormPage } from './AddressFormPage'
import { newAddressForm } from './addressForm'

class ShippingSaveAddressController extends BaseController {
  readonly address = newAddressForm(this)
}

export const ShippingSaveAddressPage = () => (
  <AddressFormPage title="新增收货地址" address={useController(ShippingSaveAddressController).address} />
)
