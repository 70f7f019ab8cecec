import { type Context, Hono } from 'hono'
import { cyclicEntry } from '../shared/cyclicEntry'
import { mayReadGroup, readableGroupRule } from '../shared/groupAccess'
import { requireById } from '../shared/refusals'
import { bodyOf, pageWithCounts, respond, userOf } from '../shared/responses'
import { formatTime, hoursAgo } from '../shared/times'
import type { Area } from '../World'

const contentRule = '请输入内容'

interface Note {
  id: number
  groupId: string
  content: string
  nickName: string
  createTime: string
}

const exampleNotes = [
  '客户希望律师函周五前寄出，寄件地址以合同载明的为准。',
  '对方公司的财务联系人：李会计，每周二、周四在。',
  '欠款金额以双方盖章的对账单为准：\n2024年11月 128,000元\n2024年12月 96,500元\n2025年1月 175,500元',
  '客户不方便接电话的时间：14:00-16:00。',
]

/** Notes on a group, shared by its members. */
export const notepads: Area = (world) => {
  const [consultationGroup] = world.people.groups
  const { clerk, lawyer, seller } = world.people.team
  const notes = Array.from({ length: 24 }, (_, index): Note => {
    const content = exampleNotes[index] ?? `第${24 - index}次回访：客户对服务进度满意，暂无新的诉求。`
    const { nickname } = cyclicEntry([clerk, lawyer, seller], index)
    return { id: 6024 - index, groupId: consultationGroup!.groupId, content, nickName: nickname, createTime: hoursAgo(3 + index * 26) }
  })
  let nextId = 6025
  const noteWith = (context: Context, id: unknown) => requireById(notes, id, '该记事本已删除', (note) => mayReadGroup(world, context, note))

  return new Hono()
    .post('/appapi/groupNotepad/list', async (context) => {
      const query = await bodyOf(context, { groupId: readableGroupRule(world, context) })
      const groupNotes = notes.filter(({ groupId }) => groupId === query.groupId)
      return respond(
        context,
        pageWithCounts(groupNotes, query, ({ groupId: _, ...note }) => note),
      )
    })
    .post('/appapi/groupNotepad/add', async (context) => {
      const { groupId, content } = await bodyOf(context, { groupId: readableGroupRule(world, context), content: contentRule })
      notes.unshift({ id: nextId++, groupId, content, nickName: userOf(world, context).nickname, createTime: formatTime() })
      return respond(context, null, { msg: '新增成功' })
    })
    .post('/appapi/groupNotepad/update', async (context) => {
      const { id, content } = await bodyOf(context, { content: contentRule })
      noteWith(context, id).content = content
      return respond(context, null, { msg: '修改成功' })
    })
    .post('/appapi/groupNotepad/delete/:id', (context) => {
      notes.splice(notes.indexOf(noteWith(context, context.req.param('id'))), 1)
      return respond(context, null, { msg: '删除成功' })
    })
}
