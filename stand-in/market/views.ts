/*
 * Shapes orders, quotes and members into the objects that the handlers send, without assigning to
 * any of them. Figures and statuses are worked out from the current state on each request. The
 * viewer decides much of an order's details: the publisher sees applicants and the hired lawyer, a
 * lawyer sees their own quote, and others get neither.
 */
import {
  hiredQuoteOf,
  isFull,
  type Market,
  type MarketOrder,
  marketOrderStatuses,
  openQuotesOf,
  orderTypeOf,
  type Quote,
  quoteBy,
  statusFor,
} from './Market'
import type { Member } from './members'

/**
 * The budget takes precedence: without one, a caseSourceAmount of 3000 gives '¥3000'. A resulting
 * 0 is shown like a missing amount, as null.
 */
const amountOf = ({ budgetAmount, caseSourceAmount }: MarketOrder) => {
  const amount = budgetAmount ?? caseSourceAmount
  return amount ? `¥${amount}` : null
}

/** An order in a list. */
export const rowOf = (order: MarketOrder, viewer: Member) => ({
  id: order.id,
  topBizKindName: orderTypeOf(order).name,
  bizKindName: order.bizKindName,
  caseDetails: order.caseDetails,
  cityName: order.cityName,
  createTime: order.createTime,
  isFull: isFull(order),
  orderStatus: statusFor(order, viewer),
  amount: amountOf(order),
  avatar: order.publisher.person.avatar,
  nickname: order.publisher.person.nickname,
  lawOffice: order.publisher.lawOffice,
})

const feesOf = ({ price, isExpressFee, isAdministrativeCharge, isCarFare, priceDescription }: Quote) => ({
  price,
  isExpressFee,
  isAdministrativeCharge,
  isCarFare,
  priceDescription,
})

/**
 * The order count adds the finished orders in this market to the earlier ones: 57 earlier and 2
 * done give 59. Work still under way doesn't count. Lawyers are matched by the identity of their
 * person object.
 */
const lawyerFacts = ({ orders }: Market, { person, lawOffice, certificateNumber, seniority, enterDays, earlierCounts }: Member) => ({
  lawNickname: person.nickname,
  lawAvatar: person.avatar,
  lawMobile: person.mobile,
  lawOffice,
  certificateNumber,
  seniority,
  enterDays,
  orderCount:
    earlierCounts.taken +
    orders.filter((order) => order.status === marketOrderStatuses.done && hiredQuoteOf(order)?.lawyer.person === person).length,
})

/**
 * An order that is being revoked already counts as published, but not as cancelled until the
 * review has passed.
 */
function countsOf({ orders }: Market, publisher: Member) {
  const published = orders.filter((order) => order.publisher === publisher)
  const { earlierCounts } = publisher
  return {
    pushOrderCount: earlierCounts.published + published.length,
    cancelOrderCount: earlierCounts.revoked + published.filter(({ status }) => status === marketOrderStatuses.revoked).length,
    finishOrderCount: earlierCounts.finished + published.filter(({ status }) => status === marketOrderStatuses.done).length,
  }
}

/** Details of an order. Some depend on whether `viewer` published it or sent a quote. */
export function detailOf(market: Market, order: MarketOrder, viewer: Member) {
  const isSelf = order.publisher === viewer
  const ownQuote = isSelf ? undefined : quoteBy(order, viewer)
  // A lawyer who was turned away appears as not having applied and can quote again. One whose
  // quote was refunded still counts as an applicant.
  const hasRecruited = ownQuote !== undefined && ownQuote.state !== 'turnedAway'
  const hiredQuote = hiredQuoteOf(order)
  // The publisher sees the fees of the quote they hired, an applicant those of their own, and
  // anyone else none.
  const shownQuote = isSelf ? hiredQuote : hasRecruited ? ownQuote : undefined
  const { person } = order.publisher
  // Spreading undefined or false adds nothing, so the fields for fees and the lawyer are absent,
  // not null, when there is nothing to show. The publisher's mobile number goes only to a lawyer
  // whose quote wasn't turned away.
  return {
    id: order.id,
    orderStatus: statusFor(order, viewer),
    isSelf,
    hasRecruited,
    isFull: isFull(order),
    refundStatus: order.refundStatus,
    lawMarketTopBizKindId: order.lawMarketTopBizKindId,
    lawMarketBizKindName: order.bizKindName,
    provinceName: order.provinceName,
    areaName: order.cityName,
    cityName: order.cityName,
    budgetAmount: order.budgetAmount,
    subjectAmount: order.subjectAmount,
    caseSourceAmount: order.caseSourceAmount,
    caseDetails: order.caseDetails,
    availableDataList: order.availableDataList,
    specialRequirementList: order.specialRequirementList,
    paidAmount: isSelf || ownQuote === hiredQuote ? order.paidAmount : null,
    nickname: person.nickname,
    avatar: person.avatar,
    mobile: hasRecruited ? person.mobile : null,
    ...countsOf(market, order.publisher),
    orderRecruitedList: isSelf
      ? openQuotesOf(order).map(({ lawyer }) => ({ nickname: lawyer.person.nickname, avatar: lawyer.person.avatar }))
      : [],
    ...(shownQuote && feesOf(shownQuote)),
    ...(isSelf && hiredQuote && lawyerFacts(market, hiredQuote.lawyer)),
  }
}

/** 0 can be hired, 1 can't any more, 3 hired, 4 ended or being refunded. */
function recruitedStatus({ status, refundStatus }: MarketOrder, { state }: Quote) {
  // An open quote can outlast the order's open status, for example when another lawyer was hired;
  // it then gives 1.
  if (state === 'open') return status === marketOrderStatuses.open ? 0 : 1
  // A pending refund moves a hired quote from 3 to 4 before the review is over. An approved one,
  // refund status 2, doesn't affect a lawyer hired afterwards, who gets 3.
  return state === 'hired' && refundStatus !== 1 ? 3 : 4
}

export const applicantRow = ({ id, lawyer, price, time }: Quote) => ({
  id,
  avatar: lawyer.person.avatar,
  nickname: lawyer.person.nickname,
  mobile: lawyer.person.mobile,
  lawOffice: lawyer.lawOffice,
  price,
  time,
})

/**
 * Contains the lawyer's mobile number and checks no viewer itself, so the caller first has to make
 * sure that the publisher is asking.
 */
export const applicantDetail = (market: Market, order: MarketOrder, quote: Quote) => ({
  id: quote.id,
  lawMarketOrderId: order.id,
  recruitedStatus: recruitedStatus(order, quote),
  ...feesOf(quote),
  ...lawyerFacts(market, quote.lawyer),
})
