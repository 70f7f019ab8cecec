import { Hono } from 'hono'
import { type Area, answer, bodyOf, pageOf, refuse, userOf } from '../backEnd'
import { signIcon } from '../messages/icons'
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
      const pages = Math.ceil(notices.length / query.pageSize)
      const records = pageOf(notices, query).map((notice) => ({ ...notice, unRead: unread.includes(notice) ? 0 : 1 }))
      return answer(context, { records, total: notices.length, pages, hasNext: query.pageNum < pages })
    })
    .post('/appapi/notice/getDetails/:id', (context) => {
      const notice = notices.find(({ noticeId }) => String(noticeId) === context.req.param('id'))
      if (!notice) return refuse(context, '公告不存在')
      readers.get(notice.noticeId)!.add(userOf(world, context))
      return answer(context, notice)
    })
    .get('/appapi/notice/noticeBacklogList', (context) =>
      answer(context, [
        {
          id: 1,
          title: '公告',
          overview: '平台公告与工单提醒',
          iconUrl: signIcon('megaphone', '#0074fc'),
          unread: unreadOf(userOf(world, context)).length,
        },
        { id: 2, title: '外访任务', overview: '等待分配的外访申请', iconUrl: signIcon('place', '#ff8a1f') },
        { id: 3, title: '外访中', overview: '正在进行的外访', iconUrl: signIcon('clock', '#17a673') },
      ]),
    )
}
