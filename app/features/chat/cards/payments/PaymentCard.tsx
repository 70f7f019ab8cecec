import EnvelopeIcon from '~icons/fluent-emoji-flat/red-envelope'
import { Card } from '../Card'
import styles from './PaymentCard.module.css'

interface PaymentCardProps {
  money: string | null
  purpose: string | null
  /** Small text at the bottom. */
  note: string | null
  /** Whether the card is shown in a paler colour, because nothing is left to pay. */
  isSettled: boolean
  /** The payment status from the back end. */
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
