import { observer } from 'mobx-react-lite'
import OrderIcon from '~icons/ph/file-text-duotone'
import { timeText } from '../../../core/helpers/timeText'
import type { ApplyBillListRecords } from '../../../records/marketBills'
import { StateTag } from '../../../ui/states/StateTag'
import { marketOrderState } from '../shared/marketOrderState'
import styles from './OwnOrderRow.module.css'

interface OwnOrderRowProps {
  order: ApplyBillListRecords
  onOpen: (order: ApplyBillListRecords) => void
}

export const OwnOrderRow = observer(function OwnOrderRow({ order, onOpen }: OwnOrderRowProps) {
  const { cityName, bizKindName, createTime, orderStatus, isFull } = order
  return (
    <button type="button" className={styles.row} onClick={() => onOpen(order)}>
      <OrderIcon />
      <span className={styles.words}>
        <strong>
          {cityName} - {bizKindName}
        </strong>
        发布于{timeText(createTime)}
      </span>
      <span className={styles.state}>
        <StateTag state={marketOrderState(orderStatus)} />
        {isFull && (
          <span className={styles.full} title="应征人数已满">
            满
          </span>
        )}
      </span>
    </button>
  )
})
