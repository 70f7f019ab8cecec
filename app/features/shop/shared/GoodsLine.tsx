import type { ReactNode } from 'react'
import type { GoodsListModel } from '../../../records/shop'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { OldPrice } from '../../../ui/OldPrice'
import { Price } from '../../../ui/Price'
import styles from './goods.module.css'

interface GoodsLineProps {
  goods: Pick<GoodsListModel, 'pic' | 'name' | 'descript' | 'price'> & Partial<GoodsListModel>
  /** Shown to the right of the price, such as the quantity. */
  children?: ReactNode
}

/** A row with goods, for the cart, orders and favourites. */
export const GoodsLine = ({ goods, children }: GoodsLineProps) => (
  <span className={styles.line}>
    <QLYNetworkImage url={goods.pic} width={96} height={96} borderRadius="var(--radius)" />
    <span className={styles.facts}>
      <strong className={styles.name}>{goods.name}</strong>
      <span className={styles.about}>{goods.descript}</span>
      {goods.skuCodeName && <span className={styles.sku}>{goods.skuCodeName}</span>}
      <span className={styles.ends}>
        <span className={styles.prices}>
          <Price fen={goods.price} />
          <OldPrice fen={goods.marketingPrice} price={goods.price} />
        </span>
        {children}
      </span>
    </span>
  </span>
)
