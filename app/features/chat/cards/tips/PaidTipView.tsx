import PaidIcon from '~icons/ph/check-circle-fill'
import type { PaidTip } from '../../../../records/messageCards'
import styles from './tips.module.css'

export const PaidTipView = ({ paidAmount }: PaidTip) => (
  <p className={styles.paid}>
    <PaidIcon />
    <span>
      用户已支付<strong>{paidAmount}</strong>元
    </span>
  </p>
)
