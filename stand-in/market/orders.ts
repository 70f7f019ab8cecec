/*
 * Serves the order lists and the publisher's actions on an order. Most changes pass through
 * createChangeHandler, which checks ownership and status before it runs the change. Revoking and
 * refunding take two steps: the handler records a pending state, and a callback after reviewMs
 * settles it if that state still holds. Paying is also split, since market.hire runs only in the
 * callback handed to world.payments.
 */
import { type Context, Hono } from 'hono'
import { isYuan } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { reviewMs, runLater } from '../shared/times'
import { paymentRule } from '../vendors/Payments'
import { hiredQuoteOf, type Market, type MarketOrder, marketOrderStatuses, openQuotesOf, quoteBy, statusFor } from './Market'
import { createOrderFromForm } from './publishing'
import { simulateQuotes } from './simulatedMembers'
import { detailOf, rowOf } from './views'

/** Lists of orders, and all that a publisher does with an order. */
export function marketOrderPaths(market: Market) {
  const { world, orders } = market
  const memberIn = (context: Context) => market.memberOf(userOf(world, context))

  /** Creates a handler for a change that only the publisher may make. It refuses with `reason` unless the order has `requiredStatus`. */
  const createChangeHandler =
    (requiredStatus: number, reason: string, change: (order: MarketOrder, form: Record<string, any>) => string | undefined) =>
    async (context: Context) => {
      const form = await bodyOf(context)
      const order = market.orderWith(form.id)
      // Members are compared by object identity, so this relies on memberOf returning the same
      // object that was stored as the order's publisher.
      if (order.publisher !== memberIn(context)) return refuse(context, '只有发单人可以操作')
      if (order.status !== requiredStatus) return refuse(context, reason)
      // A change returns the text of a refusal, or undefined on success. It has to finish its
      // checks before it alters the order, because nothing is rolled back here.
      const fault = change(order, form)
      return fault ? refuse(context, fault) : respond(context)
    }

  return new Hono()
    .post('/appapi/lawMarketOrder/list', async (context) => {
      const query = await bodyOf(context)
      const { provinceCode, cityCode, lawMarketTopBizKindId: type } = query
      // A missing or empty filter lets every open order through. The type is compared strictly
      // with a numeric id, so the string '1' would match nothing. Since filter returns a new
      // array, the sort below leaves the market's own order of entries alone.
      const foundOrders = orders.filter(
        (order) =>
          order.status === marketOrderStatuses.open &&
          (!provinceCode || order.provinceCode === provinceCode) &&
          (!cityCode || order.cityCode === cityCode) &&
          (!type || order.lawMarketTopBizKindId === type),
      )
      // Recommends orders with few quotes first.
      if (query.sort === 'ai') foundOrders.sort((a, b) => openQuotesOf(a).length - openQuotesOf(b).length)
      const viewer = memberIn(context)
      return respond(
        context,
        pageWithCounts(foundOrders, query, (order) => rowOf(order, viewer)),
      )
    })
    .post('/appapi/lawMarketOrder/myOrderList', async (context) => {
      const query = await bodyOf(context)
      const viewer = memberIn(context)
      // Search type 2 selects orders of others for which the viewer has a quote; other values
      // select the viewer's own orders. The status filter uses statusFor, as rowOf does, so a row
      // shows the status that was asked for, even where it differs from order.status. Comparing
      // with null keeps status 0 usable as a filter.
      const foundOrders = orders
        .filter((order) => (query.searchType === 2 ? order.publisher !== viewer && quoteBy(order, viewer) : order.publisher === viewer))
        .filter((order) => query.orderStatus == null || statusFor(order, viewer) === query.orderStatus)
      return respond(
        context,
        pageWithCounts(foundOrders, query, (order) => rowOf(order, viewer)),
      )
    })
    .get('/appapi/lawMarketOrder/detail', (context) =>
      respond(context, detailOf(market, market.orderWith(context.req.query('id')), memberIn(context))),
    )
    .post('/appapi/lawMarketOrder/add', async (context) => {
      const order = market.publish(createOrderFromForm(await bodyOf(context), memberIn(context)))
      // This has to follow publish, because the simulation picks lawyers and prices by the id of
      // the published order.
      simulateQuotes(market, order)
      return respond(context, null, { msg: '发布成功' })
    })
    .post(
      '/appapi/lawMarketOrder/cancel',
      createChangeHandler(marketOrderStatuses.open, '订单状态已变化，请刷新后重试', (order, { cancelReason }) => {
        if (!cancelReason) return '请选择撤单原因'
        order.status = marketOrderStatuses.beingRevoked
        runLater(reviewMs, () => {
          // The publisher can withdraw the request through removeCancel while the review is
          // pending. That doesn't stop the timer, so without this check an order that is open
          // again would still be revoked.
          if (order.status !== marketOrderStatuses.beingRevoked) return
          order.status = marketOrderStatuses.revoked
          market.notify(order.publisher, order, '撤单审核通过', '您的订单已撤销')
        })
        return undefined
      }),
    )
    .post(
      '/appapi/lawMarketOrder/removeCancel',
      createChangeHandler(marketOrderStatuses.beingRevoked, '订单已撤销', (order) => {
        // The required status limits this to the time before the review ends; afterwards the order
        // is revoked and the handler refuses.
        order.status = marketOrderStatuses.open
        return undefined
      }),
    )
    .post(
      '/appapi/lawMarketOrder/completedOrder',
      createChangeHandler(marketOrderStatuses.underWay, '订单不在进行中', (order) => {
        market.complete(order)
        return undefined
      }),
    )
    .post(
      '/appapi/lawMarketOrder/refund',
      createChangeHandler(marketOrderStatuses.underWay, '订单不在进行中', (order, { instructions, reason }) => {
        if (!reason) return '请填写退款理由'
        // The order stays under way during the review, so the status check of createChangeHandler
        // would let a second request through. Refund status 1 means pending, 2 approved.
        if (order.refundStatus === 1) return '退款申请正在审核，请勿重复提交'
        order.refundStatus = 1
        // The assertion relies on an order under way having a hired quote. The callback below
        // keeps using this quote instead of looking it up again.
        const hiredQuote = hiredQuoteOf(order)!
        market.notify(hiredQuote.lawyer, order, '发单人申请退款', `${instructions || '其他原因'}：${reason}`)
        runLater(reviewMs, () => {
          if (order.refundStatus !== 1) return
          // Clearing paidAmount makes getPaymentResult answer false again, so a reopened order
          // doesn't pass for paid.
          Object.assign(order, { refundStatus: 2, paidAmount: null })
          hiredQuote.state = 'refunded'
          // The instruction '更换律师' asks for another lawyer and reopens the order for quotes; with
          // any other instruction the order ends as revoked.
          order.status = instructions === '更换律师' ? marketOrderStatuses.open : marketOrderStatuses.revoked
          market.notify(order.publisher, order, '退款审核通过', '款项将原路退回您的支付账户')
        })
        return undefined
      }),
    )
    .post('/appapi/lawMarketOrder/payOrder', async (context) => {
      const { id, payAmount, paymentType } = await bodyOf(context, {
        payAmount: ['请输入正确的金额', isYuan],
        paymentType: paymentRule,
      })
      // The submitted id belongs to a quote, not to an order, so the order is found through its
      // quotes. An unknown quote and one on somebody else's order get the same refusal below.
      const order = orders.find(({ quotes }) => quotes.some((quote) => quote.id === id))
      const quote = order?.quotes.find((candidate) => candidate.id === id)
      if (!order || !quote || order.publisher !== memberIn(context)) return refuse(context, '应征记录不存在')
      if (order.status !== marketOrderStatuses.open || quote.state !== 'open') return refuse(context, '订单状态已变化，请刷新后重试')
      const payment = world.payments.request(paymentType, Number(payAmount), () => {
        // Time passes between the request and this callback, and the order may have left the open
        // status meanwhile, for example because the publisher asked to revoke it. The status is
        // therefore checked a second time.
        if (order.status === marketOrderStatuses.open) market.hire(order, quote, Number(payAmount))
      })
      return respond(context, payment)
    })
    .get('/appapi/lawMarketOrder/getPaymentResult', (context) => {
      const { paidAmount } = market.orderWith(context.req.query('id'), memberIn(context))
      // Compares with null rather than testing for a truthy value, so any recorded amount counts
      // as paid.
      return respond(context, paidAmount !== null)
    })
}
