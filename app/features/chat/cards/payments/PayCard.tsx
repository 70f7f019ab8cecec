import type { PayElem } from '../../../../records/messageCards'
import { PaymentCard } from './PaymentCard'

/** Tells of a payment. It has no order whose state could be asked. */
export const PayCard = ({ money, info, payType }: PayElem) => <PaymentCard money={money} purpose={info} note={payType} isSettled />
