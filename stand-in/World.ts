import type { Hono } from 'hono'
import { type ChatService, createChatService } from './chat'
import { Notices } from './notices/Notices'
import { createPeople, type People, type User } from './people'
import { Business } from './statistics/Business'
import { CaseWork } from './statistics/CaseWork'
import { Payments } from './vendors/Payments'
import { Pushes } from './vendors/Pushes'
import { createExampleVisits, type Visit } from './visits/Visit'

/** Overrides the response of one path, so that tests can cause failures and delays. */
export interface ResponseOverride {
  path: string
  status?: number
  /** Default: an empty body. Without `body` and `status`, the override only delays the real response. */
  body?: string
  delayMs?: number
  /** The response waits for this promise. */
  until?: Promise<unknown>
  /** The path handles the request, but its response is lost: `body` or a 504 is sent instead. */
  isLost?: boolean
  /** Number of requests that are overridden. Default: all. */
  times?: number
}

/** State that all areas of one back end share. */
export interface World {
  people: People
  business: Business
  caseWork: CaseWork
  /** The most recently requested or changed first. */
  visits: Visit[]
  notices: Notices
  chat: ChatService
  payments: Payments
  pushes: Pushes
  /** Logged-in users by token. */
  sessions: Map<string, User>
  responseOverrides: ResponseOverride[]
  /** The addresses under which this back end can be reached, the main one first. */
  origins: string[]
  sites: Sites
}

/** Addresses of the app, the web pages and the files. Default: the back end's first address. */
export interface Sites {
  app: string
  pages: string
  files: string
}

export type Area = (world: World) => Hono

/** `chatFilesAt` is the address of the files in chat messages. Needed only if the back end runs on a server, not in the app's page. */
export function createWorld(origins: string[], { chatFilesAt, ...sites }: Partial<Sites> & { chatFilesAt?: string } = {}): World {
  const people = createPeople()
  return {
    people,
    business: new Business(people),
    caseWork: new CaseWork(people),
    visits: createExampleVisits(people),
    notices: new Notices(people),
    chat: createChatService(people, { filesAt: chatFilesAt }),
    payments: new Payments(),
    pushes: new Pushes(),
    sessions: new Map(),
    responseOverrides: [],
    origins,
    sites: { app: origins[0]!, pages: origins[0]!, files: origins[0]!, ...sites },
  }
}
