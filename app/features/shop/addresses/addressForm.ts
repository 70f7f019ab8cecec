import { type BaseController, quietly } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { type AddressModel, ShippingAddressModel } from '../../../records/shop'
import { Form } from '../../../ui/forms/Form'
import { toggle } from '../../../ui/forms/fields'
import { confirmRestoringChanges } from './confirmRestoringChanges'
import { addressRegionOf, recipientNameField, recipientPhoneField, recipientRegionField, recipientStreetField } from './recipientFields'

const path = '/appapi/mallUser/address/save'

const fields = () => ({
  name: recipientNameField(),
  tel: recipientPhoneField(),
  region: recipientRegionField(),
  addressDetail: recipientStreetField(),
  isDefault: toggle('设为默认收货地址'),
})

/** The back end wants the district's code as the post code too. */
const addPostCode = (params: Record<string, unknown>) => ({ ...params, postCode: params.areaCode })

/** Whether the user's address list contains this address, exactly as sent. A new address has no id yet. */
async function isAddressStored(controller: BaseController<any>, sentAddress: AddressModel): Promise<boolean> {
  const { result } = await controller.getRequest(list(ShippingAddressModel), '/appapi/mallUser/address/queryByUser', quietly)
  const matches = ({ id, name, tel, areaCode, isDefault, wholeAddressInfo }: ShippingAddressModel) =>
    id === (sentAddress.id ?? id) &&
    name === sentAddress.name &&
    tel === sentAddress.tel &&
    areaCode === sentAddress.areaCode &&
    isDefault === sentAddress.isDefault &&
    wholeAddressInfo?.endsWith(sentAddress.addressDetail ?? '')
  return result?.some(matches) ?? false
}

export function newAddressForm(controller: BaseController<any>) {
  const form = new Form(controller, 'shippingSaveAddress', fields(), {
    pack: addPostCode,
    hasHappened: (sentAddress) => isAddressStored(controller, sentAddress),
  })
  return { form, save: () => form.send(path, {}, '添加成功') }
}

export function existingAddressForm(controller: BaseController<any>, address: AddressModel) {
  const { id, idUser, isDelete, name, tel, addressDetail, isDefault } = address
  const form = new Form(controller, `shippingEditAddress ${id}`, fields(), {
    pack: addPostCode,
    subject: `address ${id}`,
    hasHappened: (sentAddress) => isAddressStored(controller, sentAddress),
    confirmRestore: confirmRestoringChanges,
    start: {
      name: name ?? '',
      tel: tel ?? '',
      region: addressRegionOf(address),
      addressDetail: addressDetail ?? '',
      isDefault: isDefault ?? false,
    },
  })
  return { form, save: () => form.send(path, { id, idUser, isDelete }, '操作成功') }
}
export type AddressForm = ReturnType<typeof newAddressForm>
