import { autorun } from 'mobx'
import { http } from 'msw'
import { setupWorker } from 'msw/browser'
import { createRoot, type Root } from 'react-dom/client'
import { beforeAll, expect, onTestFinished, vi } from 'vitest'
import '../app/core/theme.css'
import { StorageManager } from '../app/core/account/StorageManager'
import { AppRoot } from '../app/core/pages/AppRoot'
import { fetchPage } from '../app/core/pages/LatePage'
import { loading } from '../app/core/pages/loading'
import { navigator, type PageName, pushNamed } from '../app/core/pages/navigator'
import { toasts } from '../app/core/pages/toast'
import { domains } from '../app/core/requests/domains'
import { chat, setChatTransport } from '../app/platform/chat'
import { store } from '../app/platform/store'
import { util } from '../app/platform/util'
import { readJson } from '../app/records/json'
import { PermissionListEntity } from '../app/records/permissions'
import { UserLoginEntity } from '../app/records/user'
import { routes } from '../app/routes'
import { createBackEnd } from '../stand-in/createBackEnd'
import { createWorld, type Substitute, type World } from '../stand-in/World'
import { answersTo } from './answersTo'

interface SentRequest {
  method: string
  host: string
  path: string
  query: Record<string, string>
  body: any
  headers: Headers
}

/** What the back end got, the newest last. */
export const requests: SentRequest[] = []
type BackEnd = ReturnType<typeof createBackEnd>
let world: World
let backEnd: BackEnd
/** By token. What a test has left under way is answered by its own back end, and counts for no other test. */
const earlierBackEnds = new Map<string | null, BackEnd>()

const worker = setupWorker(
  http.all(/\/(appapi|publicApi|stand-in-files)\b/, async ({ request }) => {
    const text = request.headers.get('content-type')?.includes('json') ? await request.clone().text() : ''
    const earlier = earlierBackEnds.get(request.headers.get('token'))
    if (earlier) return earlier.fetch(request)
    const { host, pathname, searchParams } = new URL(request.url)
    requests.push({
      method: request.method,
      host,
      path: pathname,
      query: Object.fromEntries(searchParams),
      body: text ? readJson(text) : null,
      headers: request.headers,
    })
    return backEnd.fetch(request)
  }),
)
await worker.start({ quiet: true, onUnhandledRequest: 'bypass' })

/** The code of the pages of a test's area comes before it, outside its time. */
const pages = Object.entries(import.meta.glob(['../app/**/*Page.tsx', '../app/**/*View.tsx']))
const areaOf = (page: string) => page.match(/app\/(features\/)?[^/]+\//)![0]
beforeAll(async () => {
  const { testPath } = expect.getState()
  await Promise.all(pages.map(([page, load]) => testPath!.includes(areaOf(page)) && load()))
})

/** Bodies of the requests to one path, the newest last. */
export const sentTo = (path: string) => requests.filter((request) => request.path === path).map((request) => request.body)
/** The same for what is asked for in the address. */
export const queriesTo = (path: string) => requests.filter((request) => request.path === path).map((request) => request.query)

/** The short texts that the user has been shown, or soon will be, also those that have gone again. */
export const toldTexts = () => [...told.values()]
/** By the toast's id. */
const told = new Map<number, string>()
autorun(() => {
  for (const { id, text } of toasts.queue) told.set(id, text)
})

interface BackEndOptions {
  /** Who is logged in, by name; null for nobody. */
  user?: string | null
  /** The privacy terms are accepted, as they are for whoever has used the app before. */
  hasAgreed?: boolean
}

/** A back end of its own for one test, and a phone that remembers nothing but who is logged in. */
export async function startBackEnd({ user: name = '林建国', hasAgreed = false }: BackEndOptions = {}): Promise<World> {
  await store.open()
  StorageManager.clearUserDetails()
  for (const token of world?.sessions.keys() ?? []) earlierBackEnds.set(token, backEnd)
  world = createWorld([location.origin, location.origin])
  backEnd = createBackEnd(world)
  setChatTransport(world.chat.connect)
  requests.length = 0
  await store.clear()
  await chat.forgetAccounts()
  await StorageManager.mustInit()
  StorageManager.agreePrivacy = hasAgreed || null
  domains.loadShippedList()
  toasts.queue = []
  told.clear()

  const user = world.people.users.find((one) => one.nickname === name)
  if (user) {
    const token = `token-${user.userId}-${util.uuidV4()}`
    world.sessions.set(token, user)
    await StorageManager.setUserDetails(UserLoginEntity.create({ ...user, token }))
    // As the app has learned it at its start.
    Object.assign(StorageManager, { isUseLawMarket: true, isRecruited: true })
    permit(user.permissions)
  }
  return world
}

/** What the user may see, as long as the back end says nothing else; null where that is not known. */
export function permit(keys: string[] | null, names: Record<string, string> = {}) {
  const visibleList = keys?.map((key) => ({ key, name: names[key] ?? null, url: null }))
  StorageManager.permissionListEntity = visibleList ? PermissionListEntity.create({ visibleList }) : null
}

interface OpenOptions extends BackEndOptions {
  args?: unknown
  /** Runs between the start of the back end and that of the app. */
  before?: (world: World) => void
}

/** Opens the whole app at a page, or with none yet, on a back end of its own. */
export async function openApp(route: PageName | null, { args, before, ...options }: OpenOptions = {}): Promise<World> {
  const world = await startBackEnd(options)
  before?.(world)
  navigator.table = routes
  vi.spyOn(window, 'requestIdleCallback').mockReturnValue(0) // no page comes ahead: in a test that would be hundreds of files
  const root = show()
  onTestFinished(() => close(root))
  if (route) await openPage(route, args)
  return world
}

/** Opens a page whose code is there already, so that nothing has to wait for it. */
export async function openPage(route: PageName, args?: unknown) {
  const load = navigator.table[route]
  if (load) await fetchPage(load)
  void pushNamed(route, { args })
}

function show(): Root {
  document.body.innerHTML = '<div id="root"></div>'
  const root = createRoot(document.getElementById('root')!)
  root.render(<AppRoot />)
  return root
}

function close(root: Root) {
  for (const route of [...navigator.routes].reverse()) navigator.close(route)
  root.unmount()
  vi.useRealTimers()
  vi.restoreAllMocks()
}

/** Lets pages open without what is on them, for a test that only looks at what they are given. */
export function leavePagesEmpty(...names: string[]) {
  const empty = async () => () => null
  navigator.table = { ...navigator.table, ...Object.fromEntries(names.map((name) => [name, empty])) }
}

/** Lets one path answer otherwise: with an error, late, or with what a test needs. */
export function answerInstead(substitute: Substitute) {
  world.substitutes.unshift(substitute)
}

/**
 * Like `answerInstead`, but nothing is answered before the test calls what comes back, or ends. Awaited, it has reached the
 * app: for a test that looks at what it must not change.
 */
export function answerLater(substitute: Substitute): () => Promise<void> {
  const { promise: until, resolve } = Promise.withResolvers<void>()
  onTestFinished(() => resolve()) // else it is asked for again during the next one
  answerInstead({ ...substitute, until })
  return async () => {
    resolve()
    await answersTo(substitute.path)
  }
}

/** The back end says no to the next request to a path, and why. */
export function refuseOnce(path: string, msg: string) {
  answerInstead({ path, body: envelope(null, 500, msg), times: 1 })
}

/** Until nothing is on its way any more that the user is shown to wait for. */
export const allCame = () => expect.poll(() => loading.count).toBe(0)

/** The address of one of the back end's example files. */
export const exampleFile = (name: string) => `${location.origin}/stand-in-files/examples/${encodeURIComponent(name)}`

/** An answer in the back end's envelope. */
export function envelope(data: unknown, code = 200, msg = '操作成功') {
  return JSON.stringify({ code, msg, data })
}
