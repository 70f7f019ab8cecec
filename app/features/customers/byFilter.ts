import type { BaseResponse } from '../../core/BaseResponse'
import type { PageQuery } from '../../core/PagedList'

/**
 * Reads the pages of a list by a filter that the user may change at any time. What has been changed counts from the next
 * first page on: the further pages are asked for as the one was that they go with.
 */
export function byFilter<Filter, Answer>(
  current: () => Filter,
  read: (filter: Filter, page: PageQuery) => Promise<BaseResponse<Answer>>,
): (page: PageQuery) => Promise<BaseResponse<Answer>> {
  let shown = current()
  let newest = 0
  return async (page) => {
    if (page.pageNum > 1) return read(shown, page)
    const asked = current()
    const run = ++newest
    const response = await read(asked, page)
    if (response.succeeded && run === newest) shown = asked
    return response
  }
}
