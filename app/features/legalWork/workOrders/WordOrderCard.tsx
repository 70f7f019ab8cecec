import WordOrderIcon from '~icons/ph/clipboard-text-fill'
import { timeText } from '../../../core/helpers/timeText'
import type { WordOrderListRows } from '../../../records/workOrders'
import { isInProduction } from './statusFilters'
import styles from './WordOrderCard.module.css'

interface WordOrderCardProps {
  wordOrder: WordOrderListRows
  onOpen: (wordOrder: WordOrderListRows) => void
}

export function WordOrderCard({ wordOrder, onOpen }: WordOrderCardProps) {
  const { serverTypeStr, predictFinishTime, fileName, createTime } = wordOrder
  const inProduction = isInProduction(wordOrder)
  return (
    <button type="button" className={styles.card} onClick={() => onOpen(wordOrder)}>
      <span className={styles.head}>
        <WordOrderIcon />
        <strong>{serverTypeStr}</strong>
        <span className={styles.status} data-delivered={!inProduction || undefined}>
          {inProduction ? '制作中' : '已交付'}
        </span>
      </span>
      {inProduction ? <Row label="预计完成时间" value={timeText(predictFinishTime)} /> : <Row label="交付文件" value={fileName} />}
      <Row label="创建时间" value={timeText(createTime)} />
      <span className={styles.open}>查看详情</span>
    </button>
  )
}

const Row = ({ label, value }: { label: string; value: string | null }) => (
  <span className={styles.row}>
    <span>{label}</span>
    {value}
  </span>
)
