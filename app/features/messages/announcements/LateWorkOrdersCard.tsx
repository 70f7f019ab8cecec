import ArrowIcon from '~icons/ph/caret-right'
import WordOrderIcon from '~icons/ph/clipboard-text'
import type { WordOrderEntity } from '../../../records/pending'
import styles from './LateWorkOrdersCard.module.css'

interface LateWorkOrdersCardProps {
  wordOrder: WordOrderEntity
  onOpen: (wordOrder: WordOrderEntity) => void
}

/** How many work orders of a service group are late, or will be soon. */
export function LateWorkOrdersCard({ wordOrder, onOpen }: LateWorkOrdersCardProps) {
  const { groupName, timeoutSoonCount, timeoutCount, isExpired } = wordOrder
  return (
    <div className={styles.place}>
      <button type="button" className={styles.card} data-expired={isExpired || undefined} onClick={() => onOpen(wordOrder)}>
        <span className={styles.head}>
          <span className={styles.icon}>
            <WordOrderIcon />
          </span>
          工单提醒
          <ArrowIcon className={styles.arrow} />
        </span>
        <span>法务群： {groupName}</span>
        <span className={styles.counts}>
          <span>
            即将超时：<strong>{timeoutSoonCount}</strong>
          </span>
          <span>
            已超时数：<strong>{timeoutCount}</strong>
          </span>
        </span>
      </button>
    </div>
  )
}
