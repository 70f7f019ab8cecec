import { Hono } from 'hono'
import { payOrders } from '../chat/seed/cards'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import type { Area } from '../World'

/** What the cards in chats ask for. */
export const cards: Area = (world) => {
  const withdrawn = new Set<string>()

  return new Hono()
    .get('/appapi/groupPay/getOrderStatus', (context) => {
      const isPaid = payOrders.get(context.req.query('orderSn') ?? '')
      return isPaid === undefined ? refuse(context, '订单不存在') : answer(context, isPaid ? '1' : '0')
    })
    .post('/appapi/legal/consult/withdrawPay', async (context) => {
      const { orderSn } = await bodyOf(context)
      if (!payOrders.has(orderSn)) return refuse(context, '订单不存在')
      if (payOrders.get(orderSn)) return refuse(context, '用户已支付，不能撤回')
      if (withdrawn.has(orderSn)) return refuse(context, '该支付申请已撤回')
      withdrawn.add(orderSn)
      return answer(context)
    })
    .get('/appapi/chatGroup/getGroupFileMsgUrl', (context) => {
      const { groupId = '', msgSeq } = context.req.query()
      const { imUserId } = userOf(world, context)
      const isMember = world.people.groups.some((group) => group.groupId === groupId && group.memberIds.includes(imUserId))
      if (!isMember) return refuse(context, '群聊不存在')
      const place = { groupID: groupId, count: 1, direction: 'newer', source: 'cloud', lastMsgSeq: Number(msgSeq) } as const
      const [message] = world.chat.as(imUserId).getHistoryMessageList(place).messageList
      const file = message?.seq === msgSeq && message?.fileElem
      return file ? answer(context, file.url) : refuse(context, '文件不存在')
    })
}
