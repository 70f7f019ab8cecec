import type { BaseController } from '../../../core/BaseController'
import type { AddressModel } from '../../../records/shop'
import { Form } from '../../../ui/forms/Form'
import { onOff } from '../../../ui/forms/fields'
import { goesOnWithChange } from './goesOnWithChange'
import { recipientName, recipientPhone, recipientRegion, recipientStreet, regionOf } from './recipientFields'

const path = '/appapi/mallUser/address/save'

const fields = () => ({
  name: recipientName(),
  tel: recipientPhone(),
  region: recipientRegion(),
  addressDetail: recipientStreet(),
  isDefault: onOff('设为默认收货地址'),
})

/** The back end wants the district's code as the post code too. */
const pack = (sent: Record<string, unknown>) => ({ ...sent, postCode: sent.areaCode })

export function newAddressForm(controller: BaseController<any>) {
  const form = new Form(controller, 'shippingSaveAddress', fields(), { pack })
  return { form, save: () => form.send(path, {}, '添加成功') }
}

export function changeAddressForm(controller: BaseController<any>, address: AddressModel) {
  const { id, idUser, isDelete, name, tel, addressDetail, isDefault } = address
  const form = new Form(controller, `shippingEditAddress ${id}`, fields(), {
    pack,
    goesOn: goesOnWithChange,
    start: {
      name: name ?? '',
      tel: tel ?? '',
      region: regionOf(address),
      addressDetail: addressDetail ?? '',
      isDefault: isDefault ?? false,
    },
  })
  return { form, save: () => form.send(path, { id, idUser, isDelete }, '操作成功') }
}
export type AddressForm = ReturnType<typeof newAddressForm>
