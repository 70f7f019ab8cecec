import { Hono } from 'hono'
import { type Area, answer, bodyOf, refuse, userOf } from './backEnd'
import { dictionary } from './customers/options'

const choices: Record<string, Parameters<typeof dictionary>[1]> = {
  staff_feedback_type: [
    ['1', '功能异常'],
    ['2', '产品建议'],
    ['3', '体验问题'],
    ['4', '数据有误'],
    ['5', '其他'],
  ],
  staff_feedback_app_type: [
    ['1', '协作端'],
    ['2', '用户端'],
    ['3', '小程序'],
    ['4', '管理后台'],
  ],
}

/** What users tell the platform about the apps, and about chats. */
export const feedback: Area = (world) => {
  const received: object[] = []
  return new Hono()
    .get('/appapi/dict/type/list', (context, next) => {
      const dictType = context.req.query('dictType') ?? ''
      const entries = choices[dictType]
      return entries ? Promise.resolve(answer(context, dictionary(dictType, entries))) : next()
    })
    .post('/appapi/staffFeedback/add', async (context) => {
      const form = await bodyOf(context)
      if (!form.content) return refuse(context, '请填写反馈内容')
      received.push({ ...form, userId: userOf(world, context).userId })
      return answer(context, null, { msg: '反馈成功，感谢您的支持' })
    })
    .post('/appapi/common/submitAppComplain', async (context) => {
      const form = await context.req.formData()
      if (!form.get('content')) return refuse(context, '请填写举报内容')
      received.push({ content: form.get('content'), pictures: form.getAll('file'), userId: userOf(world, context).userId })
      return answer(context, null, { msg: '举报成功，我们会尽快处理' })
    })
}
