import type { BaseResponse } from '../requests/BaseResponse'
import type { PageQuery } from './PagedList'

/**
 * Adds the current filter to the requests of a list. A changed filter applies only from the next reload on, so that all pages are
 * read with the same one.
 */
export function byFilter<Filter, Data>(
  current: () => Filter,
  read: (filter: Filter, page: PageQuery) => Promise<BaseResponse<Data>>,
): (page: PageQuery, isAgain?: boolean) => Promise<BaseResponse<Data>> {
  let shown = { filter: current() }
  /** The filter of a first page in flight. Pages requested meanwhile use it too. */
  let pending: typeof shown | null = null
  return async (page, isAgain) => {
    if (page.pageNum > 1 || isAgain) return read((pending ?? shown).filter, page)
    const asked = { filter: current() }
    pending = asked
    const response = await read(asked.filter, page)
    if (pending !== asked) return response
    pending = null
    if (response.succeeded) shown = asked
    return response
  }
}
