/*
 * Plays the other side of the market with timers. A user's order receives up to two quotes, and a
 * user's quote on a simulated publisher's order is hired and later completed. Each callback checks
 * the state again when it fires, because people can act while it waits. Lawyers and offers follow
 * from ids and indexes instead of chance.
 */
import { runLater } from '../shared/times'
import { type Market, type MarketOrder, marketOrderStatuses, maxQuotes, openQuotesOf, type Quote } from './Market'

/** Delays after which simulated lawyers send quotes for a user's order. */
const quoteDelaysSeconds = [25, 55]
const hiringDelayMs = 40_000
const workDurationMs = 90_000

const remarks = ['当地执业多年，可当天办理，费用含复印。', '本周有时间，材料齐全即可出发。', '熟悉当地办事流程，办结后拍照回传。']

/** Returns a price close to the budget, or close to 600 yuan if there is none. */
const usualPrice = ({ budgetAmount, caseSourceAmount }: MarketOrder, index: number) =>
  Math.round(((budgetAmount ?? caseSourceAmount ?? 600) * (0.8 + (index % 5) * 0.1)) / 10) * 10

/**
 * The index varies price, fees and remark independently. Index 7 on an order without amounts gives
 * 600 × 1.0 = 600 yuan, express and administrative fees but no car fare, and the second remark.
 */
export const offerOf = (order: MarketOrder, index: number) => ({
  price: usualPrice(order, index),
  isExpressFee: index % 2,
  isAdministrativeCharge: index % 3 ? 1 : 0,
  isCarFare: index % 4 ? 0 : 1,
  priceDescription: remarks[index % remarks.length]!,
})

export function simulateQuotes(market: Market, order: MarketOrder) {
  const simulatedMembers = market.members.filter(({ user }) => user === null)
  for (const [index, seconds] of quoteDelaysSeconds.entries()) {
    runLater(seconds * 1000, () => {
      // By the time this runs, the order may be hired or revoked, or real lawyers may have filled
      // the places.
      if (order.status !== marketOrderStatuses.open || openQuotesOf(order).length >= maxQuotes) return
      // The step of 5 gives the two quotes different lawyers: with fourteen of them, order 20 gets
      // those at positions 6 and 11.
      const lawyer = simulatedMembers[(order.id + index * 5) % simulatedMembers.length]!
      const { price } = market.addQuote(order, lawyer, offerOf(order, order.id + index))
      market.notify(order.publisher, order, '有律师应征', `${lawyer.person.nickname}律师报价${price}元`)
    })
  }
}

/** A simulated publisher hires the user, and later completes the order. */
export function simulateHiring(market: Market, order: MarketOrder, quote: Quote) {
  // A real publisher chooses for themselves, so nothing is scheduled.
  if (order.publisher.user) return
  runLater(hiringDelayMs, () => {
    // The state alone doesn't reveal a withdrawn quote, hence the search in order.quotes.
    if (order.status !== marketOrderStatuses.open || quote.state !== 'open' || !order.quotes.includes(quote)) return
    market.hire(order, quote, quote.price)
    // The work time starts with the hiring, so completion comes about 130 seconds after the quote.
    runLater(workDurationMs, () => quote.state === 'hired' && market.complete(order))
  })
}
