import type { User } from '../people'
import { pageWithCounts } from '../shared/answers'
import { type Rule, requireById } from '../shared/refusals'
import type { Service } from './services'

export const notEnoughPointsText = '点数不足，请先充值'
const gone = '记录不存在或已被删除'
export const sexRule: Rule = ['请选择性别', [1, 2]]
/** Matches the storage path of an uploaded file. */
export const storagePathPattern = /^\//

interface Work {
  id: number
  userId: string | null
}

/** Returns a function that shows one page of the user's own or the public works, with an optional filter by service. */
export function pageOfWorks<T extends Work>(works: T[], serviceOf: (work: T) => Service, user: User, query: Record<string, any>) {
  const { isPublicModel, platformServiceId } = query
  const owner = isPublicModel === 1 ? null : user.userId
  const found = works.filter(
    (work) => work.userId === owner && (platformServiceId == null || String(serviceOf(work).id) === String(platformServiceId)),
  )
  return (show: (work: T) => unknown) => pageWithCounts(found, query, show)
}

/** Returns a work of the user. Refuses the request if there is none. */
export const ownWith = <T extends Work>(works: T[], { userId }: User, id: unknown, whyNot = gone) =>
  requireById(works, id, whyNot, (work) => work.userId === userId)
