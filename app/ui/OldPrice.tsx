import { fenToYuan } from '../core/helpers/money'
import styles from './Price.module.css'

interface OldPriceProps {
  fen: number | null | undefined
  /** The current price, also in fen. */
  price: number | null
}

/** The market price, struck through. Renders nothing if it is missing or not higher than the current price. */
export const OldPrice = ({ fen, price }: OldPriceProps) =>
  fen && fen > (price ?? 0) ? <s className={styles.old}>￥{fenToYuan(fen)}</s> : null
