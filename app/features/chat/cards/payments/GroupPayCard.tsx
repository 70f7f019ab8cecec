import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useController } from '../../../../core/pages/NavigatorView'
import type { ChatGroupPayElem } from '../../../../records/messageCards'
import { CardsController } from '../CardsController'
import { PaymentCard } from './PaymentCard'

/** An order that the group is to pay. */
export const GroupPayCard = observer(function GroupPayCard({ orderSn, status, money, content, desc }: ChatGroupPayElem) {
  const { paidPayOrders, getOrderStatus } = useController(CardsController)
  useEffect(() => {
    if (orderSn && status !== '0') void getOrderStatus(orderSn)
  }, [orderSn, status, getOrderStatus])
  const isPaid = paidPayOrders.has(orderSn ?? '')
  return <PaymentCard money={money} purpose={content} note={desc} isSettled={isPaid} state={isPaid ? '已支付' : undefined} />
})
