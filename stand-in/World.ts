import type { Hono } from 'hono'
import { type ChatService, createChatService } from './chat'
import { Notices } from './notices/Notices'
import { createPeople, type People, type User } from './people'
import { Business } from './statistics/Business'
import { CaseWork } from './statistics/CaseWork'
import { Payments } from './vendors/Payments'
import { Pushes } from './vendors/Pushes'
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
  /** The path does its work, and its answer gets lost; where there is a body, that comes in its place. */
  isLost?: boolean
  /** How often; always when left out. */
  times?: number
}

/** What the areas of one back end share. */
export interface World {
  people: People
  /** What has been sold, and what mediators and legal staff have done. */
  business: Business
  caseWork: CaseWork
  /** What has moved last stands first. */
  visits: Visit[]
  notices: Notices
  chat: ChatService
  payments: Payments
  pushes: Pushes
  /** Who is logged in, by token. */
  sessions: Map<string, User>
  substitutes: Substitute[]
  /** The addresses under which this back end can be reached, the main one first. */
  origins: string[]
  sites: Sites
}

/** Where else something of the platform lies: at the back end's first address, unless said otherwise. */
export interface Sites {
  app: string
  pages: string
  files: string
}

export type Area = (world: World) => Hono

/** `chatFilesAt` is the address of the files in chat messages, for a back end outside the page. */
export function createWorld(origins: string[], { chatFilesAt, ...sites }: Partial<Sites> & { chatFilesAt?: string } = {}): World {
  const people = createPeople()
  return {
    people,
    business: new Business(people),
    caseWork: new CaseWork(people),
    visits: firstVisits(people),
    notices: new Notices(people),
    chat: createChatService(people, { filesAt: chatFilesAt }),
    payments: new Payments(),
    pushes: new Pushes(),
    sessions: new Map(),
    substitutes: [],
    origins,
    sites: { app: origins[0]!, pages: origins[0]!, files: origins[0]!, ...sites },
  }
}
