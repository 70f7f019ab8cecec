import type { User } from '../people'
import { type Rule, requireById } from '../shared/refusals'
import { pageWithCounts } from '../shared/responses'
import type { Service } from './services'

export const notEnoughPointsText = '点数不足，请先充值'
const missingText = '记录不存在或已被删除'
export const sexRule: Rule = ['请选择性别', [1, 2]]
/** Matches the storage path of an uploaded file. */
export const storagePathPattern = /^\//

interface Work {
  id: number
  userId: string | null
}

/** Returns a function that converts the requested page of works to rows. The query selects public works or the user's own. */
export function createWorksPager<T extends Work>(works: T[], serviceOf: (work: T) => Service, user: User, query: Record<string, any>) {
  const { isPublicModel, platformServiceId } = query
  const ownerId = isPublicModel === 1 ? null : user.userId
  const foundWorks = works.filter(
    (work) => work.userId === ownerId && (platformServiceId == null || String(serviceOf(work).id) === String(platformServiceId)),
  )
  return (toRow: (work: T) => unknown) => pageWithCounts(foundWorks, query, toRow)
}

/** Returns a work of the user. Refuses the request if there is none. */
export const requireOwnWork = <T extends Work>(works: T[], { userId }: User, id: unknown, reason = missingText) =>
  requireById(works, id, reason, (work) => work.userId === userId)
