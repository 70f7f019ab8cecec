import CrownIcon from '~icons/ph/crown-simple-fill'
import { timeText } from '../../../core/helpers/timeText'
import type { VipOrderDetailEntity } from '../../../records/chatCustomers'
import styles from './MembershipCard.module.css'

const stateNames: Record<number, string> = { 0: 'over', 1: 'valid' }

export function MembershipCard({ order }: { order: VipOrderDetailEntity }) {
  const { vipTypeText, vipStatus, vipStatusText, createTime, vipDay, startDate, endDate } = order
  const facts = [
    ['创建时间：', createTime && timeText(createTime)],
    ['套餐天数：', vipDay],
    ['生效时间：', startDate],
    ['到期时间：', endDate],
  ] as const
  return (
    <article className={styles.card}>
      <h2>
        <CrownIcon />
        {vipTypeText}
      </h2>
      {vipStatusText && (
        <span className={styles.state} data-state={stateNames[vipStatus ?? -1]}>
          {vipStatusText}
        </span>
      )}
      <dl>
        {facts.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value ?? '--'}</dd>
          </div>
        ))}
      </dl>
    </article>
  )
}
