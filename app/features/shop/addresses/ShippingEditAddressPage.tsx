import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { AddressFormPage } from './AddressFormPage'
import { ShippingEditAddressController } from './ShippingEditAddressController'

const title = '编辑收货地址'

export const ShippingEditAddressPage = observer(function ShippingEditAddressPage() {
  const { stored, form } = useController(ShippingEditAddressController)
  if (form) return <AddressFormPage title={title} address={form} />
  return (
    <BasePage title={title}>
      <DataPlaceholder source={stored} />
    </BasePage>
  )
})
