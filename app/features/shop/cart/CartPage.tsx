import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { Price } from '../../../ui/Price'
import { CartController } from './CartController'
import styles from './CartPage.module.css'
import { CartRowView } from './CartRowView'
import { EmptyCart } from './EmptyCart'

/** The shop's cart, one of its tabs. */
export const CartPage = observer(function CartPage() {
  const controller = useController(CartController)
  const { cart, goShopping } = controller
  return (
    <BasePage title="购物车" bottom={cart.rows.length > 0 && <CartBottom controller={controller} />}>
      <RefreshableList
        list={cart}
        rowKey={({ goods: { id } }) => id ?? ''}
        row={(row) => <CartRowView row={row} controller={controller} />}
        empty={<EmptyCart onTap={goShopping} />}
      />
    </BasePage>
  )
})

/** The total of the selected goods, and the button to order them. */
const CartBottom = observer(function CartBottom({ controller }: { controller: CartController }) {
  const { isAllSelected, selectAll, total, pieces, checkOut } = controller
  return (
    <div className={styles.bottom}>
      <CheckBox checked={isAllSelected} onChange={selectAll}>
        全选
      </CheckBox>
      <span className={styles.total}>
        合计:
        <Price fen={total} />
      </span>
      <CustomButton text={`结算(${pieces})`} className={styles.settle} onTap={checkOut} />
    </div>
  )
})
