import type { PayElem } from '../../../../records/messageCards'
import { PaymentCard } from './PaymentCard'

/** Tells of a payment. */
export const PayCard = ({ money, info, payType }: PayElem) => <PaymentCard money={money} purpose={info} note={payType} isPaid />
