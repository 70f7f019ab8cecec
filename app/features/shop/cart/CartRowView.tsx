import { observer } from 'mobx-react-lite'
import DeleteIcon from '~icons/ph/trash'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { GoodsLine } from '../shared/GoodsLine'
import { QuantityStepper } from '../shared/QuantityStepper'
import type { CartController } from './CartController'
import type { CartRow } from './CartRow'
import styles from './CartRowView.module.css'

interface CartRowViewProps {
  row: CartRow
  controller: CartController
}

/** Goods in the cart. A tap opens them, except on the checkbox and the quantity. */
export const CartRowView = observer(function CartRowView({ row, controller }: CartRowViewProps) {
  const { goods, count, isSelected, isSoldOut } = row
  return (
    <div className={styles.frame}>
      <SwipeRow
        width="25%"
        actions={[{ label: '删除', icon: <DeleteIcon />, background: 'var(--red)', onAction: () => controller.delete(row) }]}
      >
        <div className={styles.row} data-sold-out={isSoldOut || undefined}>
          <button type="button" className={styles.open} aria-label={goods.name ?? ''} onClick={() => controller.openGoods(row)} />
          <CheckBox label={`选择${goods.name ?? ''}`} checked={isSelected} onChange={(isTicked) => controller.select(row, isTicked)} />
          <GoodsLine goods={goods}>
            {isSoldOut ? (
              <span className={styles.soldOut}>已售罄</span>
            ) : (
              <QuantityStepper
                count={count.wanted}
                onReduce={() => controller.changeBy(row, -1)}
                onAdd={() => controller.changeBy(row, 1)}
              />
            )}
          </GoodsLine>
        </div>
      </SwipeRow>
    </div>
  )
})
