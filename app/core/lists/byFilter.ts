import type { BaseResponse } from '../requests/BaseResponse'
import type { PageQuery } from './PagedList'

/**
 * Reads the pages of a list by a filter that the user may change at any time. What has been changed counts from the next
 * first page on: the further pages are asked for as the one was that they go with.
 */
export function byFilter<Filter, Answer>(
  current: () => Filter,
  read: (filter: Filter, page: PageQuery) => Promise<BaseResponse<Answer>>,
): (page: PageQuery, isAgain?: boolean) => Promise<BaseResponse<Answer>> {
  let shown = { filter: current() }
  /** What the first page was asked for by, while it is on its way. Pages that are asked for meanwhile go with it. */
  let coming: typeof shown | null = null
  return async (page, isAgain) => {
    if (page.pageNum > 1 || isAgain) return read((coming ?? shown).filter, page)
    const asked = { filter: current() }
    coming = asked
    const response = await read(asked.filter, page)
    if (coming !== asked) return response
    coming = null
    if (response.succeeded) shown = asked
    return response
  }
}
