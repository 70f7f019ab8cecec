import { BaseController } from '../../../core/BaseController'
import { reloadRow } from '../../../core/lists/reloadRow'
import { navigator, type PageName, pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { ShippingAddressModel } from '../../../records/shop'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

interface ShippingAddressArgs {
  /** Lets the user choose an address: the page closes with the tapped one. */
  isSelect?: boolean
}

export class ShippingAddressController extends BaseController<ShippingAddressArgs | undefined> {
  readonly isSelect = this.args?.isSelect === true
  readonly addresses = this.allOf(list(ShippingAddressModel), '/appapi/mallUser/address/queryByUser', { method: 'get' })

  select = (address: ShippingAddressModel) => navigator.close(this.route, address)

  add = () => this.openForm('/shippingSaveAddress')
  edit = ({ id }: ShippingAddressModel) => this.openForm('/shippingEditAddress', id)

  private async openForm(page: PageName, args?: unknown) {
    if (await pushNamed(page, { args })) await this.addresses.refreshInPlace()
  }

  delete = async ({ id }: ShippingAddressModel) => {
    const confirm = () => showSelectDialogNew('确认删除该地址吗？', { isDangerous: true })
    const hasHappened = async () => (await reloadRow(this.addresses, id)) === null
    const isDone = await this.submit(`/appapi/mallUser/address/${id}`, { method: 'delete', confirm, hasHappened }, '操作成功')
    if (isDone) await this.addresses.refreshInPlace()
  }
}
