import { autorun } from 'mobx'
import { http } from 'msw'
import { setupWorker } from 'msw/browser'
import { createRoot, type Root } from 'react-dom/client'
import { beforeAll, expect, onTestFinished, vi } from 'vitest'
import '../app/core/theme.css'
import { StorageManager } from '../app/core/account/StorageManager'
import { AppRoot } from '../app/core/pages/AppRoot'
import { fetchPage } from '../app/core/pages/LazyPage'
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
import { createWorld, type ResponseOverride, type World } from '../stand-in/World'
import { waitForResponses } from './waitForResponses'

interface SentRequest {
  method: string
  host: string
  path: string
  query: Record<string, string>
  body: any
  headers: Headers
}

/** The requests to the back end, the newest last. */
export const requests: SentRequest[] = []
type BackEnd = ReturnType<typeof createBackEnd>
let world: World
let backEnd: BackEnd
/**
 * The back ends of earlier tests, by token. They respond to late requests of those tests, which are not added to
 * `requests`.
 */
const earlierBackEnds = new Map<string | null, BackEnd>()

const worker = setupWorker(
  http.all(/\/(appapi|publicApi|stand-in-files)\b/, async ({ request }) => {
    const text = request.headers.get('content-type')?.includes('json') ? await request.clone().text() : ''
    const earlierBackEnd = earlierBackEnds.get(request.headers.get('token'))
    if (earlierBackEnd) return earlierBackEnd.fetch(request)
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

/** Loads the code of the pages in the test's area first, so that it doesn't count towards the timeout of a test. */
const pages = Object.entries(import.meta.glob(['../app/**/*Page.tsx', '../app/**/*View.tsx']))
const areaOf = (page: string) => page.match(/app\/(features\/)?[^/]+\//)![0]
beforeAll(async () => {
  const { testPath } = expect.getState()
  await Promise.all(pages.map(([page, load]) => testPath!.includes(areaOf(page)) && load()))
})

/** Bodies of the requests to one path, the newest last. */
export const sentTo = (path: string) => requests.filter((request) => request.path === path).map((request) => request.body)
/** The query parameters of the requests to one path, the newest last. */
export const queriesTo = (path: string) => requests.filter((request) => request.path === path).map((request) => request.query)

/** The texts of all toasts of this test, including those that are queued or gone. */
export const shownToasts = () => [...toastTexts.values()]
/** The texts of this test's toasts, by their ids. */
const toastTexts = new Map<number, string>()
autorun(() => {
  for (const { id, text } of toasts.queue) toastTexts.set(id, text)
})

interface BackEndOptions {
  /** The name of the user who is logged in, or null for none. */
  user?: string | null
  /** Whether the user has accepted the privacy terms. */
  hasAgreed?: boolean
}

/** Starts a new back end for one test, clears the app's storage, and logs the user in. */
export async function startBackEnd({ user: name = '林建国', hasAgreed = false }: BackEndOptions = {}): Promise<World> {
  await store.open()
  StorageManager.clearUserDetails()
  for (const token of world?.sessions.keys() ?? []) earlierBackEnds.set(token, backEnd)
  world = createWorld([location.origin, location.origin])
  backEnd = createBackEnd(world)
  setChatTransport(world.chat.connect)
  requests.length = 0
  await Promise.all(store.names().map(store.remove))
  await chat.forgetAccounts()
  await StorageManager.mustInit()
  StorageManager.agreePrivacy = hasAgreed || null
  domains.loadShippedList()
  toasts.queue = []
  toastTexts.clear()

  const user = world.people.users.find((candidate) => candidate.nickname === name)
  if (user) {
    const token = `token-${user.userId}-${util.uuidV4()}`
    world.sessions.set(token, user)
    await StorageManager.setUserDetails(UserLoginEntity.create({ ...user, token }))
    // The page with the bottom tabs loads these settings, but most tests don't open it.
    Object.assign(StorageManager, { isUseLawMarket: true, isRecruited: true })
    setPermissions(user.permissions)
  }
  return world
}

/** Sets the user's permissions until the back end sends others. Null means that they are unknown. */
export function setPermissions(keys: string[] | null, names: Record<string, string> = {}) {
  const visibleList = keys?.map((key) => ({ key, name: names[key] ?? null, url: null }))
  StorageManager.permissionListEntity = visibleList ? PermissionListEntity.create({ visibleList }) : null
}

interface OpenOptions extends BackEndOptions {
  args?: unknown
  /** Runs between the start of the back end and that of the app. */
  before?: (world: World) => void
}

/** Starts the whole app with a new back end, and opens a page if one is given. */
export async function openApp(route: PageName | null, { args, before, ...options }: OpenOptions = {}): Promise<World> {
  const world = await startBackEnd(options)
  before?.(world)
  navigator.table = routes
  vi.spyOn(window, 'requestIdleCallback').mockReturnValue(0) // preload no pages: in a test that would be hundreds of files
  const root = renderApp()
  onTestFinished(() => closeApp(root))
  if (route) await openPage(route, args)
  return world
}

/** Loads the code of a page, and then opens it. */
export async function openPage(route: PageName, args?: unknown) {
  const load = navigator.table[route]
  if (load) await fetchPage(load)
  void pushNamed(route, { args })
}

function renderApp(): Root {
  document.body.innerHTML = '<div id="root"></div>'
  const root = createRoot(document.getElementById('root')!)
  root.render(<AppRoot />)
  return root
}

function closeApp(root: Root) {
  for (const route of [...navigator.routes].reverse()) navigator.close(route)
  root.unmount()
  vi.useRealTimers()
  vi.restoreAllMocks()
}

/** Replaces pages with empty ones, for tests that check only their arguments. */
export function stubPages(...names: string[]) {
  const empty = async () => () => null
  navigator.table = { ...navigator.table, ...Object.fromEntries(names.map((name) => [name, empty])) }
}

/** Replaces the response of one path, for example with an error or a late one. */
export function answerInstead(override: ResponseOverride) {
  world.responseOverrides.unshift(override)
}

/**
 * Like `answerInstead`, but holds the response back until the test ends or calls the returned function. This function resolves when
 * the app has received the response.
 */
export function answerLater(override: ResponseOverride): () => Promise<void> {
  const { promise: until, resolve } = Promise.withResolvers<void>()
  onTestFinished(() => resolve()) // otherwise the app repeats the request during the next test
  answerInstead({ ...override, until })
  return async () => {
    resolve()
    await waitForResponses(override.path)
  }
}

/** Refuses the next request to a path, with a message. */
export function refuseOnce(path: string, msg: string) {
  answerInstead({ path, body: envelope(null, 500, msg), times: 1 })
}

/** Waits until no loading indicator is shown. */
export const waitUntilLoaded = () => expect.poll(() => loading.count).toBe(0)

/** The address of one of the back end's example files. */
export const exampleFile = (name: string) => `${location.origin}/stand-in-files/examples/${encodeURIComponent(name)}`

/** A response in the back end's format. */
export function envelope(data: unknown, code = 200, msg = '操作成功') {
  return JSON.stringify({ code, msg, data })
}
