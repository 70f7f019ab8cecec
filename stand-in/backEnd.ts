import type { Context, Hono } from 'hono'
import { readJson, writeJson } from '../app/records/json'
import { type ChatService, createChatService } from './chat'
import { createPeople, type People, type User } from './people'
import { firstVisits, type Visit } from './visits/Visit'

/** An answer that one path gives in place of its own. */
export interface Substitute {
  path: string
  status?: number
  /** Sent as it stands; without it the path's own answer is sent, after the delay. */
  body?: string
  delayMs?: number
  /** Nothing is answered before this is settled. */
  until?: Promise<unknown>
  /** The path does its work, and its answer gets lost. */
  isLost?: boolean
  /** How often; always when left out. */
  times?: number
}

/** What the areas of one back end share. */
export interface World {
  people: People
  /** What has moved last stands first. */
  visits: Visit[]
  chat: ChatService
  /** Who is logged in, by token. */
  sessions: Map<string, User>
  substitutes: Substitute[]
  /** The addresses under which this back end can be reached, the first being the app's own. */
  origins: string[]
}

export type Area = (world: World) => Hono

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
export function pageWithCounts<T>(rows: T[], query: Record<string, any>, show: (row: T) => unknown) {
  const { pageNum = 1, pageSize = 10 } = query
  const pages = Math.ceil(rows.length / pageSize)
  return { records: pageOf(rows, query).map(show), total: rows.length, pages, hasNext: pageNum < pages }
}

/** The user whose token came with the request. */
export function userOf(world: World, context: Context): User {
  return world.sessions.get(context.req.header('token') ?? '')!
}

/** `chatFilesAt` is the address of the files in chat messages, for a back end outside the page. */
export function createWorld(origins: string[], { chatFilesAt }: { chatFilesAt?: string } = {}): World {
  const people = createPeople()
  let chat: ChatService | undefined
  return {
    people,
    visits: firstVisits(people),
    get chat() {
      chat ??= createChatService(people, { filesAt: chatFilesAt }) // its many messages take a moment
      return chat
    },
    sessions: new Map(),
    substitutes: [],
    origins,
  }
}
