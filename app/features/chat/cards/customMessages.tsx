import type { ComponentType, ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import type { Schema } from '../../../records/mapping'
import * as data from '../../../records/messageCards'
import { readObject } from '../../../services/readObject'
import { BigFileRow } from '../files/BigFileRow'
import { isBigFile } from '../files/isBigFile'
import { CompanyHealthCard } from './CompanyHealthCard'
import { GroupCard } from './groups/GroupCard'
import { hiddenRow } from './hiddenRow'
import { GroupPayCard } from './payments/GroupPayCard'
import { PayCard } from './payments/PayCard'
import { ContractCard } from './pictures/ContractCard'
import { readAddresses } from './pictures/PicturesCard'
import { CouponMessageCard } from './shop/CouponMessageCard'
import { GoodsMessageCard } from './shop/GoodsMessageCard'
import { OrderMessageCard } from './shop/OrderMessageCard'
import { PaidTipView } from './tips/PaidTipView'
import { PayApplicationTipView } from './tips/PayApplicationTipView'
import { ServiceEndedTipView } from './tips/ServiceEndedTipView'
import { TipKind } from './tips/TipKind'
import { TipRow } from './tips/TipRow'
import { UnsupportedMessage } from './UnsupportedMessage'
import { WorkOrderCard } from './WorkOrderCard'

type Json = Record<string, unknown>
type Draw = (json: Json, message: Message) => ReactNode

/** Parses the data by the card's record, because any user can send malformed data. */
const draw =
  <T extends object>(record: Schema<T>, Card: ComponentType<T & { message: Message }>): Draw =>
  (json, message) => <Card {...record.fromJson(json)!} message={message} />

/** Cards by the "businessID" of a message. */
const cards = new Map<unknown, Draw>([
  ['ContractElem', draw(data.ContractElem, ContractCard)],
  ['PayElem', draw(data.PayElem, PayCard)],
  ['ChatGroupPayElem', draw(data.ChatGroupPayElem, GroupPayCard)],
  ['companyHealthElem', draw(data.CompanyHealthElem, CompanyHealthCard)],
  ['ChatPrivateGroupInfoElem', draw(data.ChatPrivateGroupInfoElem, GroupCard)],
  ['ServiceLogFinishElem', draw(data.ServiceLogFinishElem, WorkOrderCard)],
  ['Mall_GoodsElem', draw(data.MallGoodsElem, GoodsMessageCard)],
  ['Mall_OrderElem', draw(data.MallOrderElem, OrderMessageCard)],
  ['Mall_CouponElem', draw(data.MallCouponElem, CouponMessageCard)],
])

/** Tips by the "msgBizType" of a message. */
const tips = new Map<unknown, Draw>([
  [TipKind.payApplied, draw(data.PayApplicationTip, PayApplicationTipView)],
  [TipKind.serviceEnded, draw(data.ServiceEndedTip, ServiceEndedTipView)],
  [TipKind.paid, draw(data.PaidTip, PaidTipView)],
])

/** Values of "businessID" that always show a card, even if "msgBizType" stands for a tip. */
const neverTips: unknown[] = ['ContractElem', 'PayElem']

const tipIn = (json: Json) => (neverTips.includes(json.businessID) ? undefined : tips.get(json.msgBizType))

/** Draws a custom message as a card, a tip or a placeholder. */
export function customMessageBuilder(message: Message): ReactNode {
  if (!message.customElem?.data) return null
  const json = readObject(message.customElem.data)
  const drawn = json && (tipIn(json) ?? cards.get(json.businessID))?.(json, message)
  return drawn || <UnsupportedMessage {...message} />
}

/**
 * Returns the row of a big file or a tip, or null for the default row. Empty contract cards are hidden. `hasServiceEnded` comes
 * from the back end, because messages can be forged.
 */
export function rowBuilder(message: Message, content: ReactNode, hasServiceEnded: boolean): ReactNode {
  if (isBigFile(message)) return <BigFileRow message={message} />
  const json = readObject(message.customElem?.data)
  if (!json) return null
  const isEmpty = json.businessID === 'ContractElem' && readAddresses(json.datumUrl).length === 0
  if (isEmpty) return hiddenRow
  if (!tipIn(json)) return null
  return (
    <TipRow message={message} isConfirmed={hasServiceEnded && json.msgBizType === TipKind.serviceEnded}>
      {content}
    </TipRow>
  )
}
