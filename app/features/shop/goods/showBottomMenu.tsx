import { observer } from 'mobx-react-lite'
import CloseIcon from '~icons/ph/x-circle'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { Price } from '../../../ui/Price'
import { showSheet } from '../../../ui/sheets/showSheet'
import { QuantityStepper } from '../shared/QuantityStepper'
import type { ProductDetailsController } from './ProductDetailsController'
import { SpecificaButton } from './SpecificaButton'
import styles from './showBottomMenu.module.css'

interface MenuProps {
  controller: ProductDetailsController
  isAddCart: boolean
  close: () => void
}

/** Lets the user choose a variant and a quantity, to add to the cart or to buy at once. */
export function showBottomMenu(controller: ProductDetailsController, { isAddCart }: { isAddCart: boolean }) {
  controller.specification.count = 1
  showSheet((close) => <Menu controller={controller} isAddCart={isAddCart} close={close} />, {
    label: isAddCart ? '加入购物车' : '马上购买',
  })
}

const Menu = observer(function Menu({ controller, isAddCart, close }: MenuProps) {
  const { goods, price, stock, specification, addOne, reduceOne, addCart, buy } = controller
  const confirm = async () => {
    if (await (isAddCart ? addCart() : buy())) close()
  }
  return (
    <div className={styles.menu}>
      <header className={styles.head}>
        <QLYNetworkImage url={goods?.pic} width={104} height={104} borderRadius="var(--radius)" />
        <div className={styles.facts}>
          <h2 className={styles.name}>{goods?.name}</h2>
          <Price fen={price} sign="¥" className={styles.price} />
          {stock !== null && <span className={styles.stock}>库存:{stock}</span>}
        </div>
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
          <CloseIcon />
        </button>
      </header>
      {specification.hasVariants && <SpecificaButton specification={specification} />}
      <div className={styles.count}>
        商品数量:
        <QuantityStepper count={specification.count} onReduce={reduceOne} onAdd={addOne} />
      </div>
      <CustomButton text={isAddCart ? '确定加入购物车' : '确认购买'} onTap={confirm} />
    </div>
  )
})
