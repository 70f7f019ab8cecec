import type { Context } from 'hono'
import { refuse, requestedPageOf, respond } from '../../shared/responses'
import { sorted } from '../sorted'

/** Responds with one page of the sorted rows, and the report's other values. */
export function respondSorted(context: Context, rows: object[], query: Record<string, any>, keys: string[], extraFields: object = {}) {
  const sortedRows = query.order === null ? rows : sorted(rows, query.order, query.desc, keys)
  return sortedRows
    ? respond(context, { total: rows.length, records: requestedPageOf(sortedRows, query), ...extraFields })
    : refuse(context, '不支持该排序')
}
