import { amountOf, yuanOf } from '../core/money'
import styles from './Price.module.css'

type PriceProps = { className?: string } & ({ fen: number | null | undefined } | { yuan: number | string | null | undefined })

/** An amount of money with two digits after the point: `<Price fen={12345} />` is ￥123.45. */
export function Price({ className = '', ...amount }: PriceProps) {
  return (
    <span className={`${styles.price} ${className}`}>
      <span className={styles.sign}>￥</span>
      {'fen' in amount ? yuanOf(amount.fen) : amountOf(amount.yuan).toFixed(2)}
    </span>
  )
}
