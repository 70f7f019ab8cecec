import type { PayElem } from '../../../../records/messageCards'
import { PaymentCard } from './PaymentCard'

/** A payment without an order, so there is no status to request. */
export const PayCard = ({ money, info, payType }: PayElem) => <PaymentCard money={money} purpose={info} note={payType} isSettled />
