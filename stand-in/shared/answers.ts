import type { Context } from 'hono'
import { readJson, writeJson } from '../../app/records/json'
import type { User } from '../people'
import type { World } from '../World'
import { checked, Refusal, type Rule } from './refusals'

/** What a request brings along, as JSON or as a form, where it keeps the rules; empty for a request without anything. */
export async function bodyOf(context: Context, rules: Record<string, Rule> = {}): Promise<Record<string, any>> {
  const isForm = context.req.header('Content-Type')?.startsWith('multipart/form-data')
  return checked(isForm ? await context.req.parseBody({ all: true }) : recordIn(await context.req.text()), rules)
}

export function recordIn(json: string): Record<string, any> {
  try {
    const record = readJson(json || '{}')
    if (record instanceof Object) return record
  } catch {}
  throw new Refusal('请求格式有误')
}

export function answer(context: Context, data: unknown = null, more: Record<string, unknown> = {}) {
  return send(context, { code: 200, msg: '操作成功', data, ...more })
}

/** The back end's own way of saying no: an answer with status 200 and another code. */
export function refuse(context: Context, msg: string, code = 500) {
  return send(context, { code, msg, data: null })
}

function send(context: Context, envelope: object) {
  return context.body(writeJson(envelope), 200, { 'Content-Type': 'application/json;charset=UTF-8' })
}

/** One page of rows, as the request's "pageNum" and "pageSize" ask for it. */
export function pageOf<T>(rows: T[], { pageNum = 1, pageSize = 10 }: Record<string, any>): T[] {
  const size = Number(pageSize)
  return rows.slice((Number(pageNum) - 1) * size, Number(pageNum) * size)
}

/** One page of rows, with what tells whether there are more. */
export function pageWithCounts<T>(rows: T[], query: Record<string, any>, show: (row: T) => unknown = (row) => row) {
  const { pageNum = 1, pageSize = 10 } = query
  const pages = Math.ceil(rows.length / pageSize)
  return { records: pageOf(rows, query).map(show), total: rows.length, pages, hasNext: pageNum < pages }
}

/** The user whose token came with the request. */
export function userOf(world: World, context: Context): User {
  return world.sessions.get(context.req.header('token') ?? '')!
}
