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
  isSettled: boolean
  /** What the back end says of it. */
  state?: string
}

export const PaymentCard = ({ money, purpose, note, isSettled, state }: PaymentCardProps) => (
  <Card className={`${styles.card} ${isSettled ? styles.settled : ''}`}>
    <span className={styles.main}>
      <EnvelopeIcon className={styles.icon} />
      <span className={styles.about}>
        <strong className={styles.money}>￥{money}</strong>
        <span>{purpose}</span>
      </span>
    </span>
    <span className={styles.foot}>
      <span>{note}</span>
      <span className={styles.state}>{state}</span>
    </span>
  </Card>
)
