import { observableRef, observableShallow } from 'mobx'
import type { ReactNode } from 'react'
import { fetchPage, LatePage, type LoadPage } from './LatePage'
import { showTextToast } from './toast'

/** What a page works with. It begins when its page is first shown, and ends with its route. */
export interface Controller {
  open(): void
  close(): void
}
export type ControllerType<C extends Controller = Controller> = new (route: Route) => C

export interface Route {
  id: number
  /** null for what lies over a page without a name of its own: a dialog, a sheet, a preview. */
  name: string | null
  args: unknown
  view: ReactNode
  shownAt: number
  controllers: Map<ControllerType, Controller>
  /** Takes the back key in place of closing the route. */
  onBack?: () => void
  complete(result: unknown): void
}

/** Each page by its name, loaded when it is first opened. */
export type RouteTable = Record<string, LoadPage>

/** The names of all pages, which `routes.ts` declares. */
// biome-ignore lint/suspicious/noEmptyInterface: it is filled there
export interface Pages {}
export type PageName = keyof Pages

/** One stack of what is open, the topmost last. */
class Navigator {
  @observableShallow accessor routes: Route[] = []
  /** Pages on their way out: still seen, no longer open. */
  @observableShallow accessor leaving: Route[] = []
  @observableShallow accessor banner: { view: ReactNode; close(): void } | null = null
  /** Told at the foot of the page for a while. Nothing waits for it, the back key least of all. */
  @observableRef accessor note: ReactNode = null
  table: RouteTable = {}
  private nextId = 0

  /** Fetches the code of the pages, one after the other. What does not come now is asked for again with its page. */
  async fetchPages() {
    for (const load of Object.values(this.table)) await fetchPage(load).catch(() => {})
  }

  /** Names of the open pages, the topmost last. */
  get openRouteNames(): string[] {
    return this.routes.flatMap((route) => route.name ?? [])
  }

  get topPage(): Route | undefined {
    return this.routes.findLast((route) => route.name !== null)
  }

  /** Over it lies no other page, at most a dialog or a sheet. */
  isInSight(route: Route): boolean {
    return this.routes.slice(this.routes.indexOf(route) + 1).every(({ name }) => name === null)
  }

  /** Lays a view over the app, and gives its route, by which it is closed. */
  show<T>(view: ReactNode, { name = null, args }: { name?: string | null; args?: unknown } = {}) {
    const { promise, resolve } = Promise.withResolvers<T | undefined>()
    const complete = resolve as Route['complete']
    const route: Route = { id: this.nextId++, name, args, view, shownAt: performance.now(), controllers: new Map(), complete }
    this.routes.push(route)
    return { route, closed: promise, close: (result?: T) => this.close(route, result) }
  }

  /** A route is closed once, wherever it lies. */
  close(route: Route, result?: unknown) {
    if (!this.routes.includes(route)) return
    const isOnTop = this.routes.at(-1) === route
    this.routes = this.routes.filter((other) => other !== route)
    if (isOnTop && this.routes.length > 0 && !matchMedia('(prefers-reduced-motion: reduce)').matches) this.leaving.push(route)

    for (const controller of route.controllers.values()) controller.close()
    route.complete(result)
  }

  /** Closes a route with the dialogs and sheets that lie over it: what they ask about has been settled. */
  closeWithQuestions(route: Route, result?: unknown) {
    const above = this.routes.slice(this.routes.indexOf(route) + 1)
    if (this.routes.includes(route)) for (const question of above.reverse()) if (question.name === null) this.close(question)
    this.close(route, result)
  }

  left(route: Route) {
    this.leaving = this.leaving.filter((other) => other !== route)
  }

  /** The phone's back key, and the back arrow of a page. */
  back(): boolean {
    const top = this.routes.at(-1)
    if (!this.banner && top?.onBack) {
      top.onBack()
      return true
    }
    const canGoBack = this.banner !== null || this.routes.length > 1
    pop()
    return canGoBack
  }
}
export const navigator = new Navigator()

/** The answer tells later whether the user is still where they are now. What they have left opens nothing any more. */
export function watchPlace(): () => boolean {
  const top = navigator.routes.at(-1)
  return () => navigator.routes.at(-1) === top
}

/**
 * Opens a page, and gives what it was closed with, however it is closed. A second tap on what is open already opens
 * nothing, unless `preventDuplicates` is false.
 */
export function pushNamed<T>(
  name: PageName,
  { args, preventDuplicates = true }: { args?: unknown; preventDuplicates?: boolean } = {},
): Promise<T | undefined> {
  if (preventDuplicates && navigator.openRouteNames.at(-1) === name) return Promise.resolve(undefined)
  const load = navigator.table[name]
  if (load) return navigator.show<T>(<LatePage load={load} onLeave={() => navigator.back()} />, { name, args }).closed
  showTextToast('暂未开放')
  return Promise.resolve(undefined)
}

/** Closes what lies on top; the last page stays. */
export function pop(result?: unknown) {
  if (navigator.banner) return navigator.banner.close()
  if (navigator.routes.length > 1) navigator.close(navigator.routes.at(-1)!, result)
}

/** Puts a page in the place of the present one. */
export function pushOffNamed(name: PageName, { args }: { args?: unknown } = {}) {
  const replaced = navigator.routes.at(-1)
  void pushNamed(name, { args, preventDuplicates: false })
  if (replaced && navigator.routes.at(-1) !== replaced) navigator.close(replaced)
}

/** Leaves nothing open but the named page. */
export function pushOffAllNamed(name: PageName) {
  const replaced = [...navigator.routes]
  void pushNamed(name, { preventDuplicates: false })
  if (navigator.routes.length > replaced.length) for (const route of replaced.reverse()) navigator.close(route)
  navigator.note = null
}

/** Goes back to an open page. */
export function removeRouteUntil(name: PageName) {
  const kept = navigator.routes.findLastIndex((route) => route.name === name)
  if (kept < 0) return
  for (const route of navigator.routes.slice(kept + 1).toReversed()) navigator.close(route)
}
