/*
 * Accepts feedback and complaints, adding both to one list with the id of the user who sent them.
 */
import { Hono } from 'hono'
import { bodyOf, respond, userOf } from './shared/responses'
import type { Area } from './World'

/** Feedback on the apps, and complaints about chats. */
export const feedback: Area = (world) => {
  // Belongs to one call of `feedback`, so separate worlds don't share submissions.
  const submissions: object[] = []
  return new Hono()
    .post('/appapi/staffFeedback/add', async (context) => {
      const form = await bodyOf(context, { content: ['请填写反馈内容', /./s] })
      // `userId` follows the spread, so a field of that name in the form can't replace the
      // signed-in user.
      submissions.push({ ...form, userId: userOf(world, context).userId })
      return respond(context, null, { msg: '反馈成功，感谢您的支持' })
    })
    .post('/appapi/common/submitAppComplain', async (context) => {
      const form = await bodyOf(context, { content: '请填写举报内容' })
      submissions.push({ ...form, userId: userOf(world, context).userId })
      return respond(context, null, { msg: '举报成功，我们会尽快处理' })
    })
}
