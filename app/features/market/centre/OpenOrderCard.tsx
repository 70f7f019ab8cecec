import { observer } from 'mobx-react-lite'
import type { BillListRecords } from '../../../records/marketBills'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './OpenOrderCard.module.css'

interface OpenOrderCardProps {
  order: BillListRecords
  onOpen: (order: BillListRecords) => void
}

export const OpenOrderCard = observer(function OpenOrderCard({ order, onOpen }: OpenOrderCardProps) {
  const { caseDetails, cityName, topBizKindName, bizKindName, amount, avatar, nickname, lawOffice } = order
  return (
    <button type="button" className={styles.card} onClick={() => onOpen(order)}>
      <span className={styles.head}>
        <strong>{caseDetails}</strong>
        <span>{cityName}</span>
      </span>
      <span className={styles.tags}>
        <span>{topBizKindName}</span>
        <span>{bizKindName}</span>
      </span>
      {amount && <span className={styles.amount}>{amount}</span>}
      <span className={styles.publisher}>
        <QLYNetworkImage url={avatar} width={22} height={22} shape="circle" isHeadImg />
        <span className={styles.name}>{nickname}</span>
        <span className={styles.office}> · {lawOffice}</span>
      </span>
    </button>
  )
})
