import { fenToYuan } from '../../../core/helpers/money'
import type { GoodsModelDetail } from '../../../records/shop'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { OldPrice } from '../../../ui/OldPrice'
import { Price } from '../../../ui/Price'
import { Carousel } from '../shared/Carousel'
import styles from './DetailsTopArea.module.css'

/** Images, name and price of a product. */
export const DetailsTopArea = ({ goods, pictures }: { goods: GoodsModelDetail; pictures: string[] }) => (
  <section className={styles.area}>
    {pictures.length > 0 && (
      <Carousel
        label="商品图片"
        ratio="1"
        pictures={pictures.map((url) => ({ url }))}
        onTap={(_, index) => ImageVideoPreview.openPreview(pictures, index)}
      />
    )}
    <div className={styles.facts}>
      <h2 className={styles.name}>{goods.name}</h2>
      <p className={styles.about}>{goods.descript}</p>
      <p className={styles.price}>
        <Price fen={goods.price} sign="¥" />
        <OldPrice fen={goods.marketingPrice} price={goods.price} />
      </p>
      <p className={styles.halves}>
        <span>运费：{(goods.expressFee ?? 0) < 1 ? '免运费' : `¥${fenToYuan(goods.expressFee)}`}</span>
        {goods.stock !== null && <span>剩余：{goods.stock}</span>}
      </p>
    </div>
  </section>
)
