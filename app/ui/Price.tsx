import { amountOf, fenToYuan } from '../core/helpers/money'
import styles from './Price.module.css'

type PriceProps = { className?: string; sign?: string } & (
  | { fen: number | null | undefined }
  | { yuan: number | string | null | undefined }
)

/** An amount of money with two decimals: `<Price fen={12345} />` shows ￥123.45, and `<Price fen={-12345} />` shows -￥123.45. */
export function Price({ className = '', sign = '￥', ...amount }: PriceProps) {
  const text = 'fen' in amount ? fenToYuan(amount.fen) : amountOf(amount.yuan).toFixed(2)
  return (
    <span className={`${styles.price} ${className}`}>
      {text.startsWith('-') && '-'}
      <span className={styles.sign}>{sign}</span>
      {text.replace('-', '')}
    </span>
  )
}
