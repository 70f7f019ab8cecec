import { memo } from 'react'
import { fenToYuan } from '../../../core/helpers/money'
import type { GoodsModel } from '../../../records/shop'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { OldPrice } from '../../../ui/OldPrice'
import { Price } from '../../../ui/Price'
import styles from './goods.module.css'
import { openGoods } from './openGoods'

type TileGoods = Pick<GoodsModel, 'id' | 'name' | 'pic' | 'price' | 'marketingPrice'> & { idGoods?: GoodsModel['idGoods'] }

/** Goods in two columns; a tap opens them. */
export const ProductList = ({ goods }: { goods: readonly TileGoods[] }) => (
  <div className={styles.grid}>
    {goods.map((product, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the same goods may occur twice
      <ProductTile key={`${product.id} ${index}`} goods={product} />
    ))}
  </div>
)

/** Memoized, so that loading more goods does not render all tiles again. */
export const ProductTile = memo(function ProductTile({ goods }: { goods: TileGoods }) {
  const { idGoods = null, id, name, pic, price, marketingPrice } = goods
  return (
    <TapButton className={styles.tile} aria-label={`${name ?? ''} ￥${fenToYuan(price)}`} onTap={() => openGoods(id ?? idGoods)}>
      <QLYNetworkImage url={pic} width="100%" className={styles.tilePicture} />
      <span className={styles.tileName}>{name}</span>
      <span className={styles.prices}>
        <Price fen={price} />
        <OldPrice fen={marketingPrice} price={price} />
      </span>
    </TapButton>
  )
})
