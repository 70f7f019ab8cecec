import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import { timeText } from '../../../core/helpers/timeText'
import { decimalText } from '../../../records/mapping'
import type { EnlistLawyerListEntity } from '../../../records/marketOrders'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './ApplicantRow.module.css'

interface ApplicantRowProps {
  applicant: EnlistLawyerListEntity
  onOpen: (applicant: EnlistLawyerListEntity) => void
}

export const ApplicantRow = observer(function ApplicantRow({ applicant, onOpen }: ApplicantRowProps) {
  const { avatar, nickname, lawOffice, time, price } = applicant
  return (
    <button type="button" className={styles.row} onClick={() => onOpen(applicant)}>
      <QLYNetworkImage url={avatar} width={58} height={58} shape="circle" isHeadImg />
      <span className={styles.words}>
        <span className={styles.head}>
          <strong>{nickname}</strong>
          <span className={styles.office}>{lawOffice}</span>
          <time>{timeText(time)}</time>
        </span>
        <span className={styles.offer}>
          已应征，报价{price === null ? '-' : decimalText(price)}元
          <ArrowIcon />
        </span>
      </span>
    </button>
  )
})
