import { type Context, Hono } from 'hono'
import { requireFound } from '../shared/refusals'
import { bodyOf, respond, userOf } from '../shared/responses'
import { hiredQuoteOf, type Market, orderTypeOf } from './Market'

const illegalTypes = ['服务态度差', '不按约定时间办理', '私下加价', '要求平台外交易', '资料造假', '泄露当事人信息']

/** Publishers' complaints about the lawyers they hired. */
export function complaintPaths(market: Market) {
  const complaints: object[] = []
  const memberIn = (context: Context) => market.memberOf(userOf(market.world, context))
  return new Hono()
    .get('/appapi/lawMarketFeedback/getFeedbackInfo/:id', (context) => {
      const order = market.orderWith(context.req.param('id'), memberIn(context))
      const { lawyer } = requireFound(hiredQuoteOf(order), '订单尚未选定律师')
      return respond(context, {
        lawAvatar: lawyer.person.avatar,
        lawNickname: lawyer.person.nickname,
        lawOffice: lawyer.lawOffice,
        lawMobile: lawyer.person.mobile,
        lawMarketOrderId: order.id,
        orderNo: `LM${order.createTime.slice(0, 10).replaceAll('-', '')}${order.id}`,
        cityName: order.cityName,
        profession: orderTypeOf(order).name,
        bizKindName: order.bizKindName,
        createTime: order.createTime,
        illegalTypes: illegalTypes.map((label, index) => ({ label, value: String(index + 1) })),
      })
    })
    .post('/appapi/lawMarketFeedback/add', async (context) => {
      const { lawMarketOrderId, ...complaint } = await bodyOf(context, { content: '请填写投诉理由' })
      complaints.push({ ...complaint, order: market.orderWith(lawMarketOrderId, memberIn(context)) })
      return respond(context, null, { msg: '投诉已提交，平台将在3个工作日内处理' })
    })
}
