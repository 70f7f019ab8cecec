import { decimalText } from '../../../records/mapping'
import type { CouponListRecords } from '../../../records/shop'
import styles from './CouponCard.module.css'

const defaultMinAmount = 30

export const CouponCard = ({ name, desc, discount, min, startTime, endTime }: CouponListRecords) => (
  <span className={styles.card}>
    <span className={styles.worth}>
      ￥<b>{decimalText(discount ?? 0)}</b>
    </span>
    <span className={styles.facts}>
      <strong className={styles.name}>{name}</strong>
      <span>{desc}</span>
      <span className={styles.min}>满{min === null ? defaultMinAmount : decimalText(min)}元可用</span>
      <span>开始时间:{startTime}</span>
      <span>结束时间:{endTime}</span>
    </span>
  </span>
)
