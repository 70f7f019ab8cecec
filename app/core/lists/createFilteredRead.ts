import type { BaseResponse } from '../requests/BaseResponse'
import type { PageQuery } from './PagedList'

/**
 * Returns a function that reads the pages of a list with the current filter. A changed filter applies only from the next reload
 * on, so that all pages are read with the same filter.
 */
export function createFilteredRead<Filter, Data>(
  current: () => Filter,
  read: (filter: Filter, page: PageQuery) => Promise<BaseResponse<Data>>,
): (page: PageQuery, isAgain?: boolean) => Promise<BaseResponse<Data>> {
  let shown: { filter: Filter } | undefined
  /** The filter of a first page in flight. Pages requested meanwhile use it too. */
  let pending: { filter: Filter } | undefined
  return async (page, isAgain) => {
    if (page.pageNum > 1 || isAgain) return read((pending ?? shown ?? { filter: current() }).filter, page)
    const asked = { filter: current() }
    pending = asked
    const response = await read(asked.filter, page)
    if (pending !== asked) return response
    pending = undefined
    if (response.succeeded) shown = asked
    return response
  }
}
