import { fenToYuan } from '../../../../core/helpers/money'
import { trustedPictureUrl } from '../../../../services/files/fileHosts'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { Card } from '../Card'
import styles from './shop.module.css'

interface ShopCardProps {
  picture: string | null
  name: string | null
  /** Text under the name. */
  about: string | null
  /** Shows `about` in full instead of cutting it off. */
  isWhole?: boolean
  /** In fen. */
  price: number | null
  onTap: () => void
}

/** A product or an order of the shop, with its picture and price. */
export const ShopCard = ({ picture, name, about, isWhole, price, onTap }: ShopCardProps) => (
  <Card className={styles.goods} onTap={onTap}>
    <QLYNetworkImage url={trustedPictureUrl(picture)} width={60} height={60} borderRadius={6} />
    <span className={styles.about}>
      <strong className={styles.short}>{name}</strong>
      <span className={isWhole ? undefined : styles.short}>{about}</span>
      <span className={styles.price}>¥{fenToYuan(price)}</span>
    </span>
  </Card>
)
