/*
 * Serves the message modules with their unread counts, pages of messages and push settings. What a
 * user has opened or silenced is kept in two sets in memory, under keys that combine user and
 * number. Fetching a module's list marks the module as opened, which brings its count to zero on
 * the next request if its unread value is a plain number. Customer news has a separate list with
 * its own read flags.
 */
import { type Context, Hono } from 'hono'
import { lineIcon } from '../shared/icons'
import { bodyOf, requestedPageOf, respond, userOf } from '../shared/responses'
import type { Area } from '../World'
import { customerNewsFor, type MessageModule, messageModules } from './modules'

/** The company's messages to a user, and the settings for pushes. */
export const messages: Area = (world) => {
  const modules = messageModules(world)
  /**
   * `openedModuleKeys` has the modules whose messages a user has opened, `silencedTypeKeys` the kinds of messages without pushes.
   * Both contain results of `keyOf`.
   */
  const [openedModuleKeys, silencedTypeKeys] = [new Set<string>(), new Set<string>()]
  // The space keeps the parts apart: user 1 with 23 gives '1 23' and user 12 with 3 gives '12 3',
  // which would otherwise be the same key.
  const keyOf = (context: Context, value: number) => `${userOf(world, context).userId} ${value}`
  function unreadIn(context: Context, { value, unread, messagesFor }: MessageModule) {
    const user = userOf(world, context)
    // Such a module counts for itself, so opening its list has no direct effect on the number.
    if (typeof unread === 'function') return unread(user)
    // The fixed number is capped by the messages that exist: 5 unread with only 2 messages shows
    // 2.
    return openedModuleKeys.has(keyOf(context, value)) ? 0 : Math.min(unread, messagesFor(user).length)
  }

  return new Hono()
    .get('/appapi/systemNotify/getNotifyModule', (context) =>
      respond(
        context,
        modules.map((module) => {
          const { name, color, value, icon } = module
          return { name, color, value, icon: lineIcon(icon), unReadCount: unreadIn(context, module) }
        }),
      ),
    )
    .get('/appapi/systemNotify/getNotifyMessageList', (context) => {
      const query = context.req.query()
      const module = modules.find(({ value }) => String(value) === query.notifyModuleType)
      if (!module) return respond(context, { rows: [], total: 0 })
      // Any page marks the whole module as opened, not just the messages on that page.
      openedModuleKeys.add(keyOf(context, module.value))
      const moduleMessages = module.messagesFor(userOf(world, context))
      const rows = requestedPageOf(moduleMessages, query).map((message) => {
        const { kind, title, content, createTime, params } = message
        // Ids count down through the full list, not the page: with 8 messages in module 2 the
        // first gets 2008 and the last 2001. Messages added at the front therefore leave the older
        // ids unchanged. A module has to stay below 1000 messages, or its ids run into the next
        // range.
        return {
          id: module.value * 1000 + moduleMessages.length - moduleMessages.indexOf(message),
          notifyBizTypeName: kind.bizName,
          icon: lineIcon(kind.icon),
          title,
          content,
          createTime,
          notifyBizParams: params ? JSON.stringify(params) : '',
        }
      })
      return respond(context, { rows, total: moduleMessages.length })
    })
    .get('/appapi/systemUserConfig/getConfigData', (context) =>
      respond(
        context,
        modules.map(({ name, kinds }) => ({
          moduleName: name,
          bizList: kinds.map(({ bizName, bizValue }) => ({
            bizName,
            bizValue,
            enablePush: silencedTypeKeys.has(keyOf(context, bizValue)) ? 0 : 1,
          })),
        })),
      ),
    )
    .post('/appapi/systemUserConfig/save', async (context) => {
      // Accepts only kinds that some module lists, and enablePush as the number 0 or 1.
      const { bizType, enablePush } = await bodyOf(context, {
        bizType: ['消息类型不存在', modules.flatMap(({ kinds }) => kinds.map(({ bizValue }) => bizValue))],
        enablePush: ['参数错误', [0, 1]],
      })
      // Only silenced kinds are stored, so pushes are on for a user who has never changed a
      // setting.
      if (enablePush === 1) silencedTypeKeys.delete(keyOf(context, bizType))
      else silencedTypeKeys.add(keyOf(context, bizType))
      return respond(context, null, { msg: '修改成功' })
    })
    .get('/appapi/notifying/appNotifyingList', (context) => {
      const user = userOf(world, context)
      // Ids fall from the front of the list: with 10 entries the first gets 7011 and the last
      // 7002. The first four count as unread whatever the user has opened, and the flag is a
      // string.
      const notifications = customerNewsFor(world, user).map(({ title, content, createTime }, index, { length }) => ({
        id: 7001 + length - index,
        uid: Number(user.userId),
        content: `${title}：${content}`,
        isRead: index < 4 ? '0' : '1',
        createTime,
      }))
      return respond(context, requestedPageOf(notifications, context.req.query()))
    })
}
