import { type Context, Hono } from 'hono'
import { answer, bodyOf, pageOf, refuse, userOf } from '../shared/answers'
import { lineIcon } from '../shared/icons'
import { hoursAgo } from '../shared/times'
import type { Area } from '../World'
import { messageModules } from './modules'

/** What the platform tells a user, and which of it reaches the phone. */
export const messages: Area = (world) => {
  const modules = messageModules(world)
  /** The modules whose messages a user has seen, and the kinds of messages that a user does not want on the phone. */
  const [seen, silenced] = [new Set<string>(), new Set<string>()]
  const keyOf = (context: Context, value: number) => `${userOf(world, context).userId} ${value}`

  return new Hono()
    .get('/appapi/systemNotify/getNotifyModule', (context) =>
      answer(
        context,
        modules.map(({ name, color, value, icon, unread }) => ({
          name,
          color,
          value,
          icon: lineIcon(icon),
          unReadCount: seen.has(keyOf(context, value)) ? 0 : unread,
        })),
      ),
    )
    .get('/appapi/systemNotify/getNotifyMessageList', (context) => {
      const query = context.req.query()
      const module = modules.find(({ value }) => String(value) === query.notifyModuleType)
      if (!module) return answer(context, { rows: [], total: 0 })
      seen.add(keyOf(context, module.value))
      const rows = pageOf(module.messages, query).map(({ kind, hours, title, content, params }) => ({
        id: module.value * 1000 + hours,
        notifyBizTypeName: kind.bizName,
        icon: lineIcon(kind.icon),
        title,
        content,
        createTime: hoursAgo(hours),
        notifyBizParams: params ? JSON.stringify(params) : '',
      }))
      return answer(context, { rows, total: module.messages.length })
    })
    .get('/appapi/systemUserConfig/getConfigData', (context) =>
      answer(
        context,
        modules.map(({ name, kinds }) => ({
          moduleName: name,
          bizList: kinds.map(({ bizName, bizValue }) => ({
            bizName,
            bizValue,
            enablePush: silenced.has(keyOf(context, bizValue)) ? 0 : 1,
          })),
        })),
      ),
    )
    .post('/appapi/systemUserConfig/save', async (context) => {
      const { bizType, enablePush } = await bodyOf(context)
      if (!modules.some(({ kinds }) => kinds.some(({ bizValue }) => bizValue === bizType))) return refuse(context, '消息类型不存在')
      if (enablePush === 1) silenced.delete(keyOf(context, bizType))
      else silenced.add(keyOf(context, bizType))
      return answer(context, null, { msg: '修改成功' })
    })
    .get('/appapi/notifying/appNotifyingList', (context) => {
      const user = userOf(world, context)
      const notifications = world.people.customers.slice(0, 32).map(({ name }, index) => ({
        id: 7001 + index,
        uid: Number(user.userId),
        content: index % 3 ? `客户${name}的会员即将到期，请及时联系续费` : `客户${name}提交了新的咨询`,
        isRead: index < 4 ? '0' : '1',
        createTime: hoursAgo(2 + index * 7),
      }))
      return answer(context, pageOf(notifications, context.req.query()))
    })
}
