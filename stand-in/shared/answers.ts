import type { Context } from 'hono'
import { readJson, writeJson } from '../../app/records/json'
import type { User } from '../people'
import type { World } from '../World'

/** A request's JSON body; empty for a request without one. */
export async function bodyOf(context: Context): Promise<Record<string, any>> {
  const text = await context.req.text()
  return text ? (readJson(text) as Record<string, any>) : {}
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
