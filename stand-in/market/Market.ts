import type { User } from '../people'
import { requireById } from '../shared/refusals'
import { formatTime } from '../shared/times'
import type { World } from '../World'
import { billTypes } from './kinds'
import { createMembers, type Member } from './members'
import { Wallets } from './Wallets'

export const marketOrderStatuses = { open: 0, underWay: 1, done: 2, beingRevoked: 3, revoked: 4, failed: 5 }

export interface Quote {
  id: number
  lawyer: Member
  price: number
  isExpressFee: number
  isAdministrativeCharge: number
  isCarFare: number
  priceDescription: string
  time: string
  /** A lawyer who was turned away may send another quote. */
  state: 'open' | 'hired' | 'turnedAway' | 'done' | 'refunded'
}

export interface MarketOrder {
  id: number
  publisher: Member
  lawMarketTopBizKindId: number
  bizKindName: string
  caseDetails: string
  provinceCode: string
  provinceName: string
  cityCode: string
  cityName: string
  /** In yuan. null if negotiable, and for agency orders, which have the next two amounts instead. */
  budgetAmount: number | null
  subjectAmount: number | null
  caseSourceAmount: number | null
  availableDataList: string[]
  specialRequirementList: string[]
  createTime: string
  status: number
  quotes: Quote[]
  paidAmount: number | null
  /** 1 while the company reviews a refund, 2 once it is granted. */
  refundStatus: number
}

/** Maximum number of open quotes per order. */
export const maxQuotes = 8
/** The lawyer's share of the payment. The company keeps the rest. */
const lawyersShare = 0.8

/** The marketplace: orders, the lawyers' quotes, and wallets. */
export class Market {
  readonly members: Member[]
  readonly wallets: Wallets
  /** The newest first. */
  readonly orders: MarketOrder[] = []
  private nextId = 8001
  private nextQuoteId = 81001

  constructor(readonly world: World) {
    this.members = createMembers(world.people)
    this.wallets = new Wallets()
  }

  memberOf(user: User): Member {
    const existing = this.members.find((candidate) => candidate.user === user)
    if (existing) return existing
    const member = { ...this.members[0]!, person: user, user }
    this.members.push(member)
    return member
  }

  /** Finds an order. With `publisher`, only if it is this member's. */
  orderWith = (id: unknown, publisher?: Member) =>
    requireById(this.orders, id, '订单不存在', (order) => !publisher || order.publisher === publisher)

  publish(values: Omit<MarketOrder, 'id' | 'status' | 'quotes' | 'paidAmount' | 'refundStatus'>): MarketOrder {
    const order: MarketOrder = {
      ...values,
      id: this.nextId++,
      status: marketOrderStatuses.open,
      quotes: [],
      paidAmount: null,
      refundStatus: 0,
    }
    this.orders.unshift(order)
    return order
  }

  addQuote(order: MarketOrder, lawyer: Member, values: Omit<Quote, 'id' | 'lawyer' | 'time' | 'state'>, time = formatTime()): Quote {
    const quote: Quote = { ...values, id: this.nextQuoteId++, lawyer, time, state: 'open' }
    order.quotes.push(quote)
    return quote
  }

  hire(order: MarketOrder, quote: Quote, paidAmount: number) {
    order.status = marketOrderStatuses.underWay
    order.paidAmount = paidAmount
    quote.state = 'hired'
    this.notify(quote.lawyer, order, '您已被选聘', '发单人已付款到平台，请尽快与对方联系')
    this.notify(order.publisher, order, '付款成功', `${quote.lawyer.person.nickname}律师将与您联系`)
  }

  complete(order: MarketOrder, time = formatTime()) {
    const quote = hiredQuoteOf(order)!
    order.status = marketOrderStatuses.done
    order.refundStatus = 0
    quote.state = 'done'
    const income = Math.floor(order.paidAmount! * 100 * lawyersShare) / 100
    if (quote.lawyer.user) this.wallets.earn(quote.lawyer.user, income, `${orderTypeOf(order).name}收入`, time)
    this.notify(quote.lawyer, order, '订单已完成', `发单人已确认完成，${income}元已存入您的钱包`)
  }

  /** Only users get pushes, simulated lawyers don't. */
  notify({ user }: Member, order: MarketOrder, title: string, content: string) {
    if (user) this.world.pushes.send(user, { title, content, orderId: String(order.id), payload: { type: 'lawMarketOrder' } })
  }
}

export const orderTypeOf = ({ lawMarketTopBizKindId }: MarketOrder) => billTypes.find(({ id }) => id === lawMarketTopBizKindId)!
export const hiredQuoteOf = ({ quotes }: MarketOrder) => quotes.find(({ state }) => state === 'hired' || state === 'done')
export const openQuotesOf = ({ quotes }: MarketOrder) => quotes.filter(({ state }) => state === 'open')
export const isFull = (order: MarketOrder) => order.status === marketOrderStatuses.open && openQuotesOf(order).length >= maxQuotes

/** Returns the member's last quote that was not withdrawn. */
export const quoteBy = ({ quotes }: MarketOrder, member: Member) => quotes.findLast(({ lawyer }) => lawyer === member)

/** Returns the order's status for a member. For lawyers who lost the order it is `failed`. */
export function statusFor(order: MarketOrder, member: Member): number {
  const quote = quoteBy(order, member)
  if (!quote || order.publisher === member) return order.status
  const isLost = quote.state === 'turnedAway' || quote.state === 'refunded' || (quote.state === 'open' && Boolean(hiredQuoteOf(order)))
  return isLost ? marketOrderStatuses.failed : order.status
}
