import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { AddressModel, type ShippingAddressModel } from '../../../records/shop'
import { type AddressForm, changeAddressForm } from './addressForm'

/** Is opened with the address's id. */
export class ShippingEditAddressController extends BaseController<ShippingAddressModel['id']> {
  /** Null until the address has been read. */
  @observableRef accessor address: AddressForm | null = null

  override onInit() {
    this.readPage(this.read)
  }

  read = async () => {
    const { result } = await this.getRequest(AddressModel, `/appapi/mallUser/address/${this.args}`)
    if (result && !this.isClosed) this.address ??= changeAddressForm(this, result)
  }
}
