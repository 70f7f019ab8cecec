import ArrowIcon from '~icons/ph/caret-right'
import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { isClosedOrder, marketOrderStatuses } from '../shared/marketOrderState'
import { FigureRow, PersonCard } from '../shared/PersonCard'
import styles from './Participants.module.css'

interface ParticipantsProps {
  order: OrderDetailBillEntity
  onOpenApplicants: () => unknown
}

/** The other side of an order: its publisher, or the lawyers who offer to take it. */
export function Participants({ order, onOpenApplicants }: ParticipantsProps) {
  if (!order.isSelf) return <Publisher order={order} />
  const applicants = order.orderRecruitedList ?? []
  if (applicants.length === 0 || isClosedOrder(order.orderStatus)) return null
  return (
    <button type="button" className={styles.strip} onClick={onOpenApplicants}>
      <span className={styles.faces}>
        {applicants.map(({ avatar, nickname }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: applicants have no ids here
          <span key={index} className={styles.face}>
            <QLYNetworkImage url={avatar} width={44} height={44} shape="circle" isHeadImg />
            <span>{nickname}</span>
          </span>
        ))}
      </span>
      <span className={styles.count}>
        <span>
          有<strong>{applicants.length}</strong>人应征
        </span>
        <span className={styles.contact}>去联系</span>
      </span>
      <ArrowIcon />
    </button>
  )
}

/** Applicants can call the publisher once the order is no longer open. */
function Publisher({ order }: { order: OrderDetailBillEntity }) {
  const { avatar, nickname, mobile, hasRecruited, orderStatus } = order
  const mayCall = hasRecruited && orderStatus !== marketOrderStatuses.open
  return (
    <PersonCard avatar={avatar} name={nickname} mobile={mayCall ? mobile : undefined}>
      <FigureRow
        figures={[
          { label: '发布订单', value: order.pushOrderCount },
          { label: '撤单', value: order.cancelOrderCount },
          { label: '完成订单', value: order.finishOrderCount },
        ]}
      />
    </PersonCard>
  )
}
