import type { User } from '../people'
import { pageWithCounts } from '../shared/answers'
import { type Rule, withId } from '../shared/refusals'
import type { Service } from './services'

export const noPoints = '点数不足，请先充值'
const gone = '记录不存在或已被删除'
export const sexRule: Rule = ['请选择性别', [1, 2]]
/** Uploaded files go by their path in the storage. */
export const isStored = /^\//

interface Work {
  id: number
  userId: string | null
}

/** One page of what a list asks for: the user's own, or everybody's; of one service, or of all. */
export function pageOfWorks<T extends Work>(works: T[], serviceOf: (work: T) => Service, user: User, query: Record<string, any>) {
  const { isPublicModel, platformServiceId } = query
  const owner = isPublicModel === 1 ? null : user.userId
  const found = works.filter(
    (work) => work.userId === owner && (platformServiceId == null || String(serviceOf(work).id) === String(platformServiceId)),
  )
  return (show: (work: T) => unknown) => pageWithCounts(found, query, show)
}

/** One of the user's own. */
export const ownWith = <T extends Work>(works: T[], { userId }: User, id: unknown, whyNot = gone) =>
  withId(works, id, whyNot, (work) => work.userId === userId)
