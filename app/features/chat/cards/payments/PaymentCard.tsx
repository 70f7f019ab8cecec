import EnvelopeIcon from '~icons/fluent-emoji-flat/red-envelope'
import { Card } from '../Card'
import styles from './PaymentCard.module.css'

interface PaymentCardProps {
  money: string | null
  /** What it is for. */
  purpose: string | null
  /** In small letters at the foot. */
  note: string | null
  /** Nothing is left to be done. */
  isPaid: boolean
}

export const PaymentCard = ({ money, purpose, note, isPaid }: PaymentCardProps) => (
  <Card className={`${styles.card} ${isPaid ? styles.paid : ''}`}>
    <span className={styles.main}>
      <EnvelopeIcon className={styles.icon} />
      <span className={styles.about}>
        <strong className={styles.money}>￥{money}</strong>
        <span>{purpose}</span>
      </span>
    </span>
    <span className={styles.foot}>
      <span>{note}</span>
      {isPaid && '已支付'}
    </span>
  </Card>
)
