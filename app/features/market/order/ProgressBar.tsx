import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { isBeingRefunded, marketOrderStatuses } from '../shared/marketOrderState'
import styles from './ProgressBar.module.css'

/** The progress of an order. Hidden if the order is revoked or being revoked, and replaced by a notice during a refund. */
export function ProgressBar({ order }: { order: OrderDetailBillEntity }) {
  const { orderStatus: status } = order
  if (status === marketOrderStatuses.beingRevoked || status === marketOrderStatuses.revoked) return null
  if (isBeingRefunded(order)) return <p className={styles.refund}>退款申请审核中</p>
  const isCompleted = status === marketOrderStatuses.done
  const steps: [name: string, isDone: boolean][] = [
    ['等待应征', true],
    ['联系对方', status !== marketOrderStatuses.open],
    ['输入价格', status === marketOrderStatuses.underWay || isCompleted],
    ['确认完成', isCompleted],
  ]
  return (
    <ol className={styles.steps} aria-label="订单进度">
      {steps.map(([name, isDone]) => (
        <li key={name} className={styles.step} data-done={isDone || undefined}>
          {name}
        </li>
      ))}
    </ol>
  )
}
