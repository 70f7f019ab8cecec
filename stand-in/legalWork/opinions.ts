import { Hono } from 'hono'
import { isServiceGroup } from '../people'
import { bodyOf, respond, userOf } from '../shared/responses'
import { formatTime, hoursAgo } from '../shared/times'
import type { Area, World } from '../World'

const scores = ['scoreFw', 'scoreXy', 'scoreZy'] as const

interface Rating extends Record<(typeof scores)[number], number> {
  faUserId: string
  content: string
  userNickname: string
  createTime: string
}

const incompleteText = '请填写完整的评价'

/** Whether `id` is a user's id, or the chat account of a user or customer. */
function isKnownPerson({ people }: World, id: unknown) {
  return [...people.users.map(({ userId }) => userId), ...[...people.users, ...people.customers].map(({ imUserId }) => imUserId)].includes(
    String(id),
  )
}

/** Ratings of the staff of groups, and complaints about them. */
export const opinions: Area = (world) => {
  const { users, groups, customerOf } = world.people
  const servedGroups = groups.filter(isServiceGroup).slice(0, 6)
  const ratings: Rating[] = servedGroups.flatMap((group, index) =>
    users
      .filter(({ imUserId }) => group.memberIds.includes(imUserId))
      .map(({ imUserId }) => ({
        faUserId: imUserId,
        content: index % 2 ? '回复很及时，讲得也清楚。' : '专业、耐心，问题解决得很快。',
        scoreFw: 100,
        scoreXy: index % 3 ? 100 : 80,
        scoreZy: index % 4 ? 100 : 80,
        userNickname: customerOf(group)!.name,
        createTime: hoursAgo(20 + index * 90),
      })),
  )
  const complaints: object[] = []

  return new Hono()
    .get('/appapi/agent/im/findAvgScore', (context) => {
      const list = ratings.filter(({ faUserId }) => faUserId === context.req.query('faUserId'))
      const average = (score: (typeof scores)[number]) =>
        list.length ? Math.round(list.reduce((sum, rating) => sum + rating[score], 0) / list.length) : null
      return respond(context, { ...Object.fromEntries(scores.map((score) => [score, average(score)])), list })
    })
    .post('/appapi/agent/im/submitAppScore', async (context) => {
      const { faUserId, content, scoreFw, scoreXy, scoreZy } = await bodyOf(context, {
        faUserId: ['评价的人员不存在', (id) => isKnownPerson(world, id)],
        content: [incompleteText, /./s],
        ...Object.fromEntries(scores.map((score) => [score, [incompleteText, [20, 40, 60, 80, 100]]])),
      })
      const { nickname: userNickname } = userOf(world, context)
      ratings.unshift({ faUserId, content, scoreFw, scoreXy, scoreZy, userNickname, createTime: formatTime() })
      return respond(context)
    })
    .post('/appapi/agent/im/submitComplain', async (context) => {
      const { sid, content } = await bodyOf(context, {
        sid: ['投诉的人员不存在', (id) => isKnownPerson(world, id)],
        content: ['请填写投诉内容', /./s],
      })
      complaints.push({ sid, content, userId: userOf(world, context).userId })
      return respond(context)
    })
}
