import type { ComponentType, ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import type { Schema } from '../../../records/mapping'
import * as data from '../../../records/messageCards'
import { readJsonObject } from '../../../services/readJsonObject'
import { BigFileRow } from '../files/BigFileRow'
import { isBigFile } from '../files/isBigFile'
import { CompanyHealthCard } from './CompanyHealthCard'
import { GroupCard } from './groups/GroupCard'
import { hiddenRow } from './hiddenRow'
import { GroupPayCard } from './payments/GroupPayCard'
import { PayCard } from './payments/PayCard'
import { ContractCard } from './pictures/ContractCard'
import { readPictureUrls } from './pictures/PicturesCard'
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

/** Reads the data with `record`, which replaces invalid fields by null, because any user can send malformed data. */
const createDraw =
  <T extends object>(record: Schema<T>, Card: ComponentType<T & { message: Message }>): Draw =>
  (json, message) => <Card {...record.fromJson(json)!} message={message} />

/** Cards by the "businessID" of a message. */
const cards = new Map<unknown, Draw>([
  ['ContractElem', createDraw(data.ContractElem, ContractCard)],
  ['PayElem', createDraw(data.PayElem, PayCard)],
  ['ChatGroupPayElem', createDraw(data.ChatGroupPayElem, GroupPayCard)],
  ['companyHealthElem', createDraw(data.CompanyHealthElem, CompanyHealthCard)],
  ['ChatPrivateGroupInfoElem', createDraw(data.ChatPrivateGroupInfoElem, GroupCard)],
  ['ServiceLogFinishElem', createDraw(data.ServiceLogFinishElem, WorkOrderCard)],
  ['Mall_GoodsElem', createDraw(data.MallGoodsElem, GoodsMessageCard)],
  ['Mall_OrderElem', createDraw(data.MallOrderElem, OrderMessageCard)],
  ['Mall_CouponElem', createDraw(data.MallCouponElem, CouponMessageCard)],
])

/** Tips, which are notices about payments and the service, by the "msgBizType" of a message. */
const tips = new Map<unknown, Draw>([
  [TipKind.payApplied, createDraw(data.PayApplicationTip, PayApplicationTipView)],
  [TipKind.serviceEnded, createDraw(data.ServiceEndedTip, ServiceEndedTipView)],
  [TipKind.paid, createDraw(data.PaidTip, PaidTipView)],
])

/** Values of "businessID" that always show a card, even if "msgBizType" stands for a tip. */
const cardOnlyIds: unknown[] = ['ContractElem', 'PayElem']

const findTip = (json: Json) => (cardOnlyIds.includes(json.businessID) ? undefined : tips.get(json.msgBizType))

/** Draws a custom message as a card, a tip or a placeholder. */
export function customMessageBuilder(message: Message): ReactNode {
  if (!message.customElem?.data) return null
  const json = readJsonObject(message.customElem.data)
  const content = json && (findTip(json) ?? cards.get(json.businessID))?.(json, message)
  return content || <UnsupportedMessage {...message} />
}

/**
 * Returns the row of a big file or a tip, or null for the default row. Empty contract cards are hidden. `hasServiceEnded` comes
 * from the back end, because messages can be forged.
 */
export function rowBuilder(message: Message, content: ReactNode, hasServiceEnded: boolean): ReactNode {
  if (isBigFile(message)) return <BigFileRow message={message} />
  const json = readJsonObject(message.customElem?.data)
  if (!json) return null
  const isEmpty = json.businessID === 'ContractElem' && readPictureUrls(json.datumUrl).length === 0
  if (isEmpty) return hiddenRow
  if (!findTip(json)) return null
  return (
    <TipRow message={message} isConfirmed={hasServiceEnded && json.msgBizType === TipKind.serviceEnded}>
      {content}
    </TipRow>
  )
}
