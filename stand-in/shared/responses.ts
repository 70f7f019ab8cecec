import type { Context } from 'hono'
import { readJson, writeJson } from '../../app/records/json'
import type { User } from '../people'
import type { World } from '../World'
import { Refusal, type Rule, validate } from './refusals'

/** Returns the parameters of a request, sent as JSON or as a form. Refuses the request if they break a rule. */
export async function bodyOf(context: Context, rules: Record<string, Rule> = {}): Promise<Record<string, any>> {
  const isForm = context.req.header('Content-Type')?.startsWith('multipart/form-data')
  return validate(isForm ? await context.req.parseBody({ all: true }) : readRecord(await context.req.text()), rules)
}

export function readRecord(json: string): Record<string, any> {
  try {
    const record = readJson(json || '{}')
    if (record instanceof Object) return record
  } catch {}
  throw new Refusal('请求格式有误')
}

export function respond(context: Context, data: unknown = null, extraFields: Record<string, unknown> = {}) {
  return send(context, { code: 200, msg: '操作成功', data, ...extraFields })
}

/** Refuses a request the way the back end does: with HTTP status 200, and an error code in the body. */
export function refuse(context: Context, msg: string, code = 500) {
  return send(context, { code, msg, data: null })
}

function send(context: Context, envelope: object) {
  return context.body(writeJson(envelope), 200, { 'Content-Type': 'application/json;charset=UTF-8' })
}

/** Returns the page of rows that "pageNum" and "pageSize" request. */
export function requestedPageOf<T>(rows: T[], { pageNum = 1, pageSize = 10 }: Record<string, any>): T[] {
  const size = Number(pageSize)
  return rows.slice((Number(pageNum) - 1) * size, Number(pageNum) * size)
}

/** Returns a page of rows, with the total and whether there are more pages. */
export function pageWithCounts<T>(rows: T[], query: Record<string, any>, toRow: (row: T) => unknown = (row) => row) {
  const { pageNum = 1, pageSize = 10 } = query
  const pages = Math.ceil(rows.length / pageSize)
  return { records: requestedPageOf(rows, query).map(toRow), total: rows.length, pages, hasNext: pageNum < pages }
}

/** Returns the user whose token came with the request. */
export function userOf(world: World, context: Context): User {
  return world.sessions.get(context.req.header('token') ?? '')!
}
