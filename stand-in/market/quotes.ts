/*
 * Handles a quote from the moment a lawyer sends it until it is withdrawn or turned away. Quotes
 * live in order.quotes: withdrawing removes the entry, while turning away only changes its state.
 * The lawyer's paths take an order id and find the quote through the signed-in member. A new quote
 * is also passed to simulateHiring, which acts if the order's publisher is simulated.
 */
import { type Context, Hono } from 'hono'
import { isYuan } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { isFull, type Market, marketOrderStatuses, openQuotesOf, quoteBy } from './Market'
import { simulateHiring } from './simulatedMembers'
import { applicantDetail, applicantRow } from './views'

/** Lawyers' quotes for orders, and what the publisher does with them. */
export function quotePaths(market: Market) {
  const memberIn = (context: Context) => market.memberOf(userOf(market.world, context))
  return new Hono()
    .post('/appapi/lawMarketOrderRecruited/add', async (context) => {
      // The pattern needs three characters in a row anywhere in the text; its s flag lets line
      // breaks count among them.
      const form = await bodyOf(context, {
        price: ['请输入正确的价格', isYuan],
        priceDescription: ['报价说明不少于3个字', /.{3}/s],
      })
      const [order, lawyer] = [market.orderWith(form.lawMarketOrderId), memberIn(context)]
      if (order.publisher === lawyer) return refuse(context, '不能应征自己发布的订单')
      if (lawyer.user?.userType !== '2') return refuse(context, '接单需要完成律师认证')
      if (order.status !== marketOrderStatuses.open) return refuse(context, '该订单已停止应征')
      // Only an open quote blocks another one, so a lawyer who was turned away may try again, as
      // the notice in eliminateLaw says.
      if (quoteBy(order, lawyer)?.state === 'open') return refuse(context, '您已应征该订单')
      if (isFull(order)) return refuse(context, '应征人数已满')
      // Takes just the named fields from the form, so other submitted fields don't reach the
      // quote.
      const { isExpressFee, isCarFare, isAdministrativeCharge, priceDescription } = form
      const price = Number(form.price)
      const quote = market.addQuote(order, lawyer, { price, isExpressFee, isCarFare, isAdministrativeCharge, priceDescription })
      market.notify(order.publisher, order, '有律师应征', `${lawyer.person.nickname}律师报价${price}元`)
      simulateHiring(market, order, quote)
      return respond(context)
    })
    .post('/appapi/lawMarketOrderRecruited/cancel/:id', (context) => {
      // The id in this path is that of the order, unlike in getLawDetails, where it is that of the
      // quote.
      const [order, lawyer] = [market.orderWith(context.req.param('id')), memberIn(context)]
      const quote = quoteBy(order, lawyer)
      if (!quote) return refuse(context, '您尚未应征该订单')
      // Once hired, a lawyer can't leave alone: the order is under way, and only the publisher's
      // refund request leads out of it.
      if (quote.state === 'hired') return refuse(context, '您已被选聘，请与发单人协商后由对方申请退款')
      // The removed quote keeps the state 'open'. A pending simulateHiring therefore has to look
      // for it in order.quotes to notice the withdrawal.
      order.quotes.splice(order.quotes.indexOf(quote), 1)
      market.notify(order.publisher, order, '律师取消应征', `${lawyer.person.nickname}律师已取消应征`)
      return respond(context)
    })
    .get('/appapi/lawMarketOrderRecruited/getList/:id', (context) => {
      const order = market.orderWith(context.req.param('id'), memberIn(context))
      // Quotes that were turned away or refunded stay in order.quotes but no longer count as
      // applicants.
      const activeQuotes = order.quotes.filter(({ state }) => state === 'open' || state === 'hired')
      return respond(context, activeQuotes.map(applicantRow))
    })
    .post('/appapi/lawMarketOrderRecruited/getLawDetails/:id', (context) => {
      // Path parameters are strings, hence the conversion of the ids. The search covers all orders
      // and takes the first match, so quote ids have to be unique across orders.
      const order = market.orders.find(({ quotes }) => quotes.some(({ id }) => String(id) === context.req.param('id')))
      const quote = order?.quotes.find(({ id }) => String(id) === context.req.param('id'))
      if (!order || !quote || order.publisher !== memberIn(context)) return refuse(context, '应征记录不存在')
      return respond(context, applicantDetail(market, order, quote))
    })
    .post('/appapi/lawMarketOrderRecruited/eliminateLaw', async (context) => {
      const { id, lawMarketOrderId } = await bodyOf(context)
      const order = market.orderWith(lawMarketOrderId, memberIn(context))
      // Without an id, all open quotes of the order are turned away at once; with one, at most
      // that quote.
      const replacedQuotes = openQuotesOf(order).filter((quote) => id == null || quote.id === id)
      if (replacedQuotes.length === 0) return refuse(context, '该律师已被更换')
      for (const quote of replacedQuotes) {
        // Keeping the quote with a new state lets detailOf treat the lawyer as not having applied,
        // which hides the publisher's mobile number again.
        quote.state = 'turnedAway'
        market.notify(quote.lawyer, order, '发单人更换了律师', '您可以重新报价，或应征其他订单')
      }
      return respond(context, null, { msg: '已更换' })
    })
}
