/*
 * Gives each user a separate list of example leads, which they can filter by follow-up state and
 * mark as followed up. The lists are created once per world and changed in place, so a follow-up
 * shows in later requests.
 */
import { type Context, Hono } from 'hono'
import { personName } from './people'
import { requireById } from './shared/refusals'
import { requirePermission } from './shared/requirePermission'
import { bodyOf, refuse, requestedPageOf, respond, userOf } from './shared/responses'
import { hoursAgo } from './shared/times'
import type { Area } from './World'

interface Lead {
  id: string
  createTime: string
  /** 1 if the lead has been contacted. */
  isFollow: 0 | 1
  mobile: string
  name: string
  question: string
}

const questions = [
  '朋友借了我五万块钱一直不还，只有微信聊天记录，能起诉吗？',
  '公司要和我解除劳动合同，补偿应该怎么算？',
  '想请律师看一份采购合同，多久能给意见？',
  '房东不退押金，合同里也没写清楚，该怎么办？',
  '小公司没有法务，常年法律顾问一年大概多少钱？',
  '客户拖欠货款186,000元已经半年了，对账单上有对方盖章，想先发一份律师函，不知道有没有用，也想了解如果对方还是不付，后面走诉讼要多长时间、花多少钱。',
]

const leadsPerUser = 46

/**
 * For the second user (index 1), the lead at index 5 gets the id 70106, is 47 hours old and counts
 * as contacted, since 5 % 3 is 2. Ids leave room for 100 leads per user; more would overlap with
 * the next user's.
 */
const createExampleLeads = (userIndex: number): Lead[] =>
  Array.from({ length: leadsPerUser }, (_, index) => ({
    id: String(70001 + userIndex * 100 + index),
    createTime: hoursAgo(2 + index * 9),
    isFollow: index % 3 === 2 ? 1 : 0,
    mobile: `137${String(20000000 + (userIndex * 100 + index) * 6131).slice(0, 8)}`,
    name: personName('lead', userIndex * leadsPerUser + index),
    question: questions[index % questions.length]!,
  }))

/** People who have left a question after seeing content that a user shared. */
export const leads: Area = (world) => {
  const leadsByUser = new Map(world.people.users.map(({ userId }, index) => [userId, createExampleLeads(index)]))
  const ownLeads = (context: Context) => leadsByUser.get(userOf(world, context).userId)!
  return new Hono()
    .use('/appapi/promotionClue/*', requirePermission(world, 'client_clue'))
    .post('/appapi/promotionClue/list', async (context) => {
      // `isFollow` is compared strictly, so it must arrive as the number 0 or 1.
      const { isFollow, ...page } = await bodyOf(context)
      const matchingLeads = ownLeads(context).filter((lead) => lead.isFollow === isFollow)
      // `total` counts the leads that match on all pages, not just the rows returned.
      return respond(context, { rows: requestedPageOf(matchingLeads, page), total: matchingLeads.length })
    })
    .post('/appapi/promotionClue/follow', async (context) => {
      const { id } = await bodyOf(context)
      // Searches only the user's own leads, so the id of another user's lead isn't found.
      const lead = requireById(ownLeads(context), id, '线索不存在')
      if (lead.isFollow) return refuse(context, '该线索已跟进')
      lead.isFollow = 1
      return respond(context)
    })
}
