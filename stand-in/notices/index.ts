/*
 * Serves the notice routes and the backlog list for one world. Each handler finds the user of the
 * request and asks `notices` what that user has not read. Opening a notice's details is the one
 * route here that marks it as read, which changes what the other routes answer afterwards.
 */
import { Hono } from 'hono'
import { signIcon } from '../shared/icons'
import { requireFound } from '../shared/refusals'
import { bodyOf, pageWithCounts, respond, userOf } from '../shared/responses'
import { fileAddress } from '../storage'
import type { Visit } from '../visits/Visit'
import { isVisitVisibleTo } from '../visits/views'
import type { Area } from '../World'
import type { Notice } from './Notices'

/** The company's notices, and the list of a user's open tasks. */
export const noticeArea: Area = (world) => {
  const { notices } = world
  // Replaces `attachments` with a list in the app's field names, numbered from 1 by position.
  const toRow = ({ attachments, ...notice }: Notice) => ({
    ...notice,
    attachmentReqDTOList: attachments.map(({ attachmentName, file }, index) => ({
      id: index + 1,
      attachmentName,
      attachmentUrl: fileAddress(world, encodeURI(file)),
    })),
  })

  return new Hono()
    .post('/appapi/notice/getNewNotice', (context) => {
      // Unread notices keep the order of `posted`, so the first is the newest unread one. Its id
      // is sent only if it is also the newest of all: with 301 read and 300 unread, the answer is
      // null.
      const [newest] = notices.unreadOf(userOf(world, context))
      return respond(context, { noticeId: newest === notices.posted[0] ? newest?.noticeId : null, isUseLawMarket: true, isRecruited: true })
    })
    .post('/appapi/notice/list', async (context) => {
      const query = await bodyOf(context)
      // In the rows below, `unRead` is 0 for an unread notice and 1 for a read one.
      const unread = notices.unreadOf(userOf(world, context))
      return respond(
        context,
        pageWithCounts(notices.posted, query, (notice) => ({ ...toRow(notice), unRead: unread.includes(notice) ? 0 : 1 })),
      )
    })
    .post('/appapi/notice/getDetails/:id', (context) => {
      const notice = requireFound(
        notices.posted.find(({ noticeId }) => String(noticeId) === context.req.param('id')),
        '公告不存在',
      )
      // Has to follow the lookup, because `read` needs a notice from `posted`.
      notices.read(userOf(world, context), notice)
      return respond(context, toRow(notice))
    })
    .get('/appapi/notice/noticeBacklogList', (context) => {
      const user = userOf(world, context)
      // Counts only visits in this stage that the user may see.
      const countVisits = (stage: Visit['stage']) =>
        world.visits.filter((visit) => visit.stage === stage && isVisitVisibleTo(user, visit)).length
      const entries = [
        { title: '公告', overview: '平台公告与工单提醒', iconUrl: signIcon('megaphone', '#0074fc'), unread: notices.unreadOf(user).length },
        { title: '外访任务', overview: '等待分配的外访申请', iconUrl: signIcon('place', '#ff8a1f'), unread: countVisits('waiting') },
        { title: '外访中', overview: '正在进行的外访', iconUrl: signIcon('clock', '#17a673'), unread: countVisits('visiting') },
      ]
      return respond(
        context,
        entries.map((entry, index) => ({ id: index + 1, ...entry })),
      )
    })
}
