import { Hono } from 'hono'
import { answer, bodyOf, pageWithCounts, refuse, userOf } from '../shared/answers'
import { signIcon } from '../shared/icons'
import type { Visit } from '../visits/Visit'
import { isSeenBy } from '../visits/views'
import type { Area } from '../World'
import { postedNotices } from './posted'

/** So many of the newest are still unread when the back end starts. */
const newCount = 3

/** Notices of the platform, who has read them, and what else waits for a user. */
export const noticeArea: Area = (world) => {
  const notices = postedNotices(world)
  const readers = new Map(notices.map(({ noticeId }, index) => [noticeId, new Set(index < newCount ? [] : world.people.users)]))
  const unreadOf = (user: ReturnType<typeof userOf>) => notices.filter(({ noticeId }) => !readers.get(noticeId)!.has(user))

  return new Hono()
    .post('/appapi/notice/getNewNotice', (context) => {
      const [newest] = unreadOf(userOf(world, context))
      return answer(context, { noticeId: newest === notices[0] ? newest?.noticeId : null, isUseLawMarket: true, isRecruited: true })
    })
    .post('/appapi/notice/list', async (context) => {
      const query = await bodyOf(context)
      const unread = unreadOf(userOf(world, context))
      return answer(
        context,
        pageWithCounts(notices, query, (notice) => ({ ...notice, unRead: unread.includes(notice) ? 0 : 1 })),
      )
    })
    .post('/appapi/notice/getDetails/:id', (context) => {
      const notice = notices.find(({ noticeId }) => String(noticeId) === context.req.param('id'))
      if (!notice) return refuse(context, '公告不存在')
      readers.get(notice.noticeId)!.add(userOf(world, context))
      return answer(context, notice)
    })
    .get('/appapi/notice/noticeBacklogList', (context) => {
      const user = userOf(world, context)
      const visitsThatAre = (stage: Visit['stage']) => world.visits.filter((visit) => visit.stage === stage && isSeenBy(user, visit)).length
      const entries = [
        { title: '公告', overview: '平台公告与工单提醒', iconUrl: signIcon('megaphone', '#0074fc'), unread: unreadOf(user).length },
        { title: '外访任务', overview: '等待分配的外访申请', iconUrl: signIcon('place', '#ff8a1f'), unread: visitsThatAre('waiting') },
        { title: '外访中', overview: '正在进行的外访', iconUrl: signIcon('clock', '#17a673'), unread: visitsThatAre('visiting') },
      ]
      return answer(
        context,
        entries.map((entry, index) => ({ id: index + 1, ...entry })),
      )
    })
}
