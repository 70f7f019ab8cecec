import { app } from '../../platform/app'
import { readJson, writeJson } from '../../records/json'
import { accountStore } from '../account/accountStore'
import { StorageManager } from '../account/StorageManager'
import { LateChange } from '../events'
import { fetchPage } from '../pages/LatePage'
import { navigator, type PageName, pushNamed } from '../pages/navigator'
import { showTextToast } from '../pages/toast'

interface Place {
  name: string
  args?: unknown
}

interface Places {
  time: number
  /** Whose they are; null before the login. */
  user: unknown
  tab: number
  pages: Place[]
}

/** Who comes back later begins anew. */
const lifetimeMs = 30 * 60_000

/** What a start can bring back. Of live objects only the shell would be left. */
function isData(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return typeof value !== 'function'
  const isPlain = Array.isArray(value) || [Object.prototype, null].includes(Object.getPrototypeOf(value))
  return isPlain && Object.values(value).every(isData)
}

const presentUser = () => StorageManager.userLoginEntity?.userId ?? null

/** There is no way out of it. The shell opens it by itself for as long as it is due. */
const isCompulsory = ({ name, args }: Place) => name === '/modifyLoginPassWord' && args === true

function keep() {
  const isInside = navigator.openRouteNames[0] === '/'
  const pages = navigator.routes.flatMap(({ name, args }): Place[] => (name ? [{ name, args }] : [])).filter((page) => !isCompulsory(page))
  const lost = pages.findIndex(({ args }) => !isData(args))
  const places: Places = {
    time: Date.now(),
    user: isInside ? presentUser() : null,
    tab: StorageManager.currentTabIndex,
    pages: lost < 0 ? pages : pages.slice(0, lost),
  }
  void accountStore.set('places', writeJson(places))
}

/** The phone ends the app whenever it likes while the user looks into another one. */
export const keepPlaces = () => app.onLeaving(keep)

export const forgetPlaces = () => accountStore.remove('places')

function takeKept(): Place[] {
  const kept = readJson((accountStore.get('places') as string | null) ?? 'null') as Places | null
  if (!kept || kept.user !== presentUser() || Math.abs(Date.now() - kept.time) > lifetimeMs) return []
  if (kept.pages.length > 1) void forgetPlaces() // a page that ends the app is not opened again
  StorageManager.currentTabIndex = kept.tab
  return kept.pages.filter(({ name }) => name in navigator.table)
}

/**
 * Nobody waits for its end any more, as whoever opens a page may do, and what it changes in its arguments is no longer theirs:
 * the pages below read again what they show.
 */
async function reopen({ name, args }: Place) {
  const outcome = await pushNamed(name as PageName, { args, preventDuplicates: false })
  if (typeof outcome === 'object') showTextToast('应用曾被关闭，请重新选择')
  LateChange.fire()
}

/** At a start: the pages where the user was a moment ago. An address, which only development has, goes before. */
export async function comeBackToPlaces() {
  const pages = location.hash ? [] : takeKept()
  await Promise.all(pages.map(({ name }) => fetchPage(navigator.table[name]!).catch(() => {})))
  for (const place of pages) void reopen(place)
}
