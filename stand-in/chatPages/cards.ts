/*
 * Answers requests about payments and group files. The payments are made once when the area is
 * created, withdrawals are remembered in a set beside them, and files are looked up in the chat
 * history as the requesting user sees it.
 */
import { Hono } from 'hono'
import { createExampleServiceCases } from '../chat/seed/createExampleServiceCases'
import { requireGroup } from '../shared/groupAccess'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Area } from '../World'

/** Requests from cards in chats, about payments and files. */
export const cards: Area = (world) => {
  const payments = createExampleServiceCases(world.people).flatMap(({ paid, open }) => [paid, open])
  const paymentOf = (wanted: unknown) => payments.find(({ orderSn }) => orderSn === wanted)
  const withdrawnOrders = new Set<string>()

  return new Hono()
    .get('/appapi/groupPay/getOrderStatus', (context) => {
      const payment = paymentOf(context.req.query('orderSn'))
      return payment ? respond(context, payment.isPaid ? '1' : '0') : refuse(context, '订单不存在')
    })
    .post('/appapi/legal/consult/withdrawPay', async (context) => {
      const { orderSn } = await bodyOf(context)
      const payment = paymentOf(orderSn)
      if (!payment) return refuse(context, '订单不存在')
      if (payment.isPaid) return refuse(context, '用户已支付，不能撤回')
      // A withdrawal counts once: a paid order is refused above, a repeated one here, before the
      // set changes.
      if (withdrawnOrders.has(orderSn)) return refuse(context, '该支付申请已撤回')
      withdrawnOrders.add(orderSn)
      return respond(context)
    })
    .get('/appapi/chatGroup/getGroupFileMsgUrl', (context) => {
      const { groupId, msgSeq } = context.req.query()
      const { imUserId } = userOf(world, context)
      const query = {
        groupID: requireGroup(world, context, groupId).groupId,
        count: 1,
        direction: 'newer',
        source: 'cloud',
        lastMsgSeq: Number(msgSeq),
      } as const
      const [message] = world.chat.as(imUserId).getHistoryMessageList(query).messageList
      // The seq must match exactly, so that a neighbouring message's file isn't returned. Both
      // sides are strings: if '7' is wanted, a message '8' is refused, and so is a '7' without a
      // file.
      const file = message?.seq === msgSeq && message?.fileElem
      return file ? respond(context, file.url) : refuse(context, '文件不存在')
    })
}
