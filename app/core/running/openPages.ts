import { app } from '../../platform/app'
import { readJson, writeJson } from '../../records/json'
import { accountStore } from '../account/accountStore'
import { StorageManager } from '../account/StorageManager'
import { StaleData } from '../events'
import { fetchPage } from '../pages/LazyPage'
import { navigator, type PageName, pushNamed } from '../pages/navigator'
import { showTextToast } from '../pages/toast'

interface StoredPage {
  name: string
  args?: unknown
}

interface StoredPages {
  time: number
  /** Id of the user who opened the pages; null before the login. */
  user: unknown
  tab: number
  pages: StoredPage[]
}

/** Open pages are restored only if the user left the app less than this time ago. */
const lifetimeMs = 30 * 60_000

/** Whether a value can be stored as JSON. Functions and class instances can't. */
function isData(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return typeof value !== 'function'
  const isPlain = Array.isArray(value) || [Object.prototype, null].includes(Object.getPrototypeOf(value))
  return isPlain && Object.values(value).every(isData)
}

const currentUserId = () => StorageManager.userLoginEntity?.userId ?? null

/** The page of a forced password change. It is not stored, because the main page opens it again as long as the change is required. */
const isCompulsory = ({ name, args }: StoredPage) => name === '/modifyLoginPassWord' && args === true

function storePages() {
  const isMainPageOpen = navigator.openRouteNames[0] === '/'
  const pages = navigator.routes
    .flatMap(({ name, args }): StoredPage[] => (name ? [{ name, args }] : []))
    .filter((page) => !isCompulsory(page))
  const firstUnstorableIndex = pages.findIndex(({ args }) => !isData(args))
  const storedPages: StoredPages = {
    time: Date.now(),
    user: isMainPageOpen ? currentUserId() : null,
    tab: StorageManager.currentTabIndex,
    pages: firstUnstorableIndex < 0 ? pages : pages.slice(0, firstUnstorableIndex),
  }
  void accountStore.set('places', writeJson(storedPages))
}

/** Stores the open pages when the user leaves the app, because the phone may kill it in the background. */
export const saveOpenPages = () => app.onLeaving(storePages)

export const deleteSavedPages = () => accountStore.remove('places')

function takeStoredPages(): StoredPage[] {
  const storedPages = readJson((accountStore.get('places') as string | null) ?? 'null') as StoredPages | null
  if (!storedPages || storedPages.user !== currentUserId() || Math.abs(Date.now() - storedPages.time) > lifetimeMs) return []
  // Deleted before the pages reopen. Otherwise a page that crashes the app would crash it again at the next start.
  if (storedPages.pages.length > 1) void deleteSavedPages()
  StorageManager.currentTabIndex = storedPages.tab
  return storedPages.pages.filter(({ name }) => name in navigator.table)
}

/** After a restart, no page waits for the result of this one or shares its arguments. So the pages below are refreshed when it closes. */
async function reopen({ name, args }: StoredPage) {
  const result = await pushNamed(name as PageName, { args, preventDuplicates: false })
  if (typeof result === 'object') showTextToast('应用曾被关闭，请重新选择')
  StaleData.fire()
}

/** Reopens the pages that were open when the app was killed. If the URL names a page, which it does only in development, reopens none. */
export async function restoreOpenPages() {
  const pages = location.hash ? [] : takeStoredPages()
  await Promise.all(pages.map(({ name }) => fetchPage(navigator.table[name]!).catch(() => {})))
  for (const page of pages) void reopen(page)
}
