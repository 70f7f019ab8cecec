import type { Context } from 'hono'
import { answer, pageOf, refuse } from '../../shared/answers'
import { sorted } from '../sorted'

/** Answers with one page of the rows, sorted as the request wants them, and with what else the report tells. */
export function answerSorted(context: Context, rows: object[], query: Record<string, any>, keys: string[], more: object = {}) {
  const ordered = query.order === null ? rows : sorted(rows, query.order, query.desc, keys)
  return ordered ? answer(context, { total: rows.length, records: pageOf(ordered, query), ...more }) : refuse(context, '不支持该排序')
}
