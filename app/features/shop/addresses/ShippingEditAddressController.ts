import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { AddressModel, type ShippingAddressModel } from '../../../records/shop'
import { type AddressForm, existingAddressForm } from './addressForm'

/** The page is opened with the address's id. */
export class ShippingEditAddressController extends BaseController<ShippingAddressModel['id']> {
  readonly stored = this.remoteValue(AddressModel, `/appapi/mallUser/address/${this.args}`, {
    method: 'get',
    onLoaded: (address) => {
      if (!this.isClosed) this.form = existingAddressForm(this, address)
    },
  })
  /** Null until the address has been read. */
  @observableRef accessor form: AddressForm | null = null
}
