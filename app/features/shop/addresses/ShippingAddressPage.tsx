import EditIcon from '~icons/ph/pencil-simple-line'
import DeleteIcon from '~icons/ph/trash'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TapButton } from '../../../ui/buttons/TapButton'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { ShippingAddressController } from './ShippingAddressController'
import styles from './ShippingAddressPage.module.css'

/** The user's shipping addresses. */
export function ShippingAddressPage() {
  const { addresses, isSelect, select, add, edit, delete: remove } = useController(ShippingAddressController)
  return (
    <BasePage title="收货地址" background="var(--surface)" bottom={<CustomButton text="新增地址" onTap={add} />}>
      <RefreshableList
        list={addresses}
        rowKey={({ id }) => id ?? ''}
        divided
        empty={<NoDataWidget text="还没有收货地址" />}
        row={(address) => (
          <div className={styles.row}>
            <button type="button" className={styles.address} disabled={!isSelect} onClick={() => select(address)}>
              <span className={styles.person}>
                <strong>{address.name}</strong>
                {address.tel}
                {address.isDefault && <span className={styles.default}>默认</span>}
              </span>
              {address.wholeAddressInfo}
            </button>
            <TapButton className={styles.act} aria-label="编辑" onTap={() => edit(address)}>
              <EditIcon />
            </TapButton>
            <TapButton className={styles.act} aria-label="删除" onTap={() => remove(address)}>
              <DeleteIcon />
            </TapButton>
          </div>
        )}
      />
    </BasePage>
  )
}
