import { yuanOf } from '../core/helpers/money'
import styles from './Price.module.css'

interface OldPriceProps {
  fen: number | null | undefined
  /** What they cost here. */
  price: number | null
}

/** What goods cost elsewhere, struck through; nothing where that is not said, or is no more than here. */
export const OldPrice = ({ fen, price }: OldPriceProps) =>
  fen && fen > (price ?? 0) ? <s className={styles.old}>￥{yuanOf(fen)}</s> : null
