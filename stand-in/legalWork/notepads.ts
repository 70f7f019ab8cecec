import { Hono } from 'hono'
import { answer, bodyOf, pageWithCounts, refuse, userOf } from '../shared/answers'
import { hoursAgo, timeText } from '../shared/times'
import type { Area } from '../World'

interface Note {
  id: number
  groupId: string
  content: string
  nickName: string
  createTime: string
}

const firstNotes = [
  '客户希望律师函周五前寄出，寄件地址以合同载明的为准。',
  '对方公司的财务联系人：李会计，每周二、周四在。',
  '欠款金额以双方盖章的对账单为准：\n2024年11月 128,000元\n2024年12月 96,500元\n2025年1月 175,500元',
  '客户不方便接电话的时间：14:00-16:00。',
]

/** Notes on a group, shared by all who work in it. */
export const notepads: Area = (world) => {
  const { people } = world
  const [consultation] = people.groups
  const notes = Array.from({ length: 24 }, (_, index): Note => {
    const content = firstNotes[index] ?? `第${24 - index}次回访：客户对服务进度满意，暂无新的诉求。`
    const { nickname } = people.users[[4, 3, 0][index % 3]!]!
    return { id: 6024 - index, groupId: consultation!.groupId, content, nickName: nickname, createTime: hoursAgo(3 + index * 26) }
  })
  let nextId = 6025
  const noteWith = (id: unknown) => notes.find((note) => String(note.id) === String(id))

  return new Hono()
    .post('/appapi/groupNotepad/list', async (context) => {
      const query = await bodyOf(context)
      if (!query.groupId) return refuse(context, '群聊不存在')
      const found = notes.filter(({ groupId }) => groupId === query.groupId)
      return answer(
        context,
        pageWithCounts(found, query, ({ groupId: _, ...note }) => note),
      )
    })
    .post('/appapi/groupNotepad/add', async (context) => {
      const { groupId, content } = await bodyOf(context)
      if (!groupId) return refuse(context, '群聊不存在')
      if (!content) return refuse(context, '请输入内容')
      notes.unshift({ id: nextId++, groupId, content, nickName: userOf(world, context).nickname, createTime: timeText() })
      return answer(context, null, { msg: '新增成功' })
    })
    .post('/appapi/groupNotepad/update', async (context) => {
      const { id, content } = await bodyOf(context)
      const note = noteWith(id)
      if (!note) return refuse(context, '该记事本已删除')
      if (!content) return refuse(context, '请输入内容')
      note.content = content
      return answer(context, null, { msg: '修改成功' })
    })
    .post('/appapi/groupNotepad/delete/:id', (context) => {
      const note = noteWith(context.req.param('id'))
      if (!note) return refuse(context, '该记事本已删除')
      notes.splice(notes.indexOf(note), 1)
      return answer(context, null, { msg: '删除成功' })
    })
}
