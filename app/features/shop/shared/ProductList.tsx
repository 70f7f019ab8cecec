import { showTextToast } from '../../../core/pages/toast'
import type { GoodsModel } from '../../../records/shop'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { Price } from '../../../ui/Price'
import styles from './goods.module.css'
import { MallRoutes } from './MallRoutes'
import { OldPrice } from './OldPrice'

type Shown = Pick<GoodsModel, 'id' | 'name' | 'pic' | 'price' | 'marketingPrice'>

export function openGoods(goodsId: number | bigint | null) {
  if (goodsId === null) return showTextToast('商品信息有误')
  void MallRoutes.pushTo('/productDetail', { goodsId })
}

/** Goods in two columns; a tap opens them. */
export const ProductList = ({ goods }: { goods: readonly Shown[] }) => (
  <div className={styles.grid}>
    {goods.map(({ id, name, pic, price, marketingPrice }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: goods that were added meanwhile can make some come twice
      <TapButton key={`${id} ${index}`} className={styles.tile} onTap={() => openGoods(id)}>
        <QLYNetworkImage url={pic} width="100%" className={styles.tilePicture} />
        <span className={styles.tileName}>{name}</span>
        <span className={styles.prices}>
          <Price fen={price} />
          <OldPrice fen={marketingPrice} />
        </span>
      </TapButton>
    ))}
  </div>
)
