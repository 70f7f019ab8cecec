import { Hono } from 'hono'
import { answer, refuse, userOf } from '../shared/answers'
import { hiredFor, type Market, typeOf } from './Market'

const illegalTypes = ['服务态度差', '不按约定时间办理', '私下加价', '要求平台外交易', '资料造假', '泄露当事人信息']

/** What publishers say about lawyers who let them down. */
export function complaintPaths(market: Market) {
  const received: object[] = []
  return new Hono()
    .get('/appapi/lawMarketFeedback/getFeedbackInfo/:id', (context) => {
      const order = market.orderWith(context.req.param('id'))
      const lawyer = order && hiredFor(order)?.lawyer
      if (!order || !lawyer) return refuse(context, '订单不存在')
      return answer(context, {
        lawAvatar: lawyer.person.avatar,
        lawNickname: lawyer.person.nickname,
        lawOffice: lawyer.lawOffice,
        lawMobile: lawyer.person.mobile,
        lawMarketOrderId: order.id,
        orderNo: `LM${order.createTime.slice(0, 10).replaceAll('-', '')}${order.id}`,
        cityName: order.cityName,
        profession: typeOf(order).name,
        bizKindName: order.bizKindName,
        createTime: order.createTime,
        illegalTypes: illegalTypes.map((label, index) => ({ label, value: String(index + 1) })),
      })
    })
    .post('/appapi/lawMarketFeedback/add', async (context) => {
      const form = await context.req.formData()
      const order = market.orderWith(form.get('lawMarketOrderId'))
      if (order?.publisher !== market.memberOf(userOf(market.world, context))) return refuse(context, '订单不存在')
      if (!form.get('content')) return refuse(context, '请填写投诉理由')
      received.push({ order, types: form.getAll('feedbackTypes'), content: form.get('content'), photos: form.getAll('files') })
      return answer(context, null, { msg: '投诉已提交，平台将在3个工作日内处理' })
    })
}
