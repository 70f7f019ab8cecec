import { observableRef, observableShallow } from 'mobx'
import type { ReactNode } from 'react'
import { fetchPage, LazyPage, type LoadPage } from './LazyPage'
import { showTextToast } from './toast'

/** The logic of a page. It opens when the page is first shown, and closes with its route. */
export interface Controller {
  open(): void
  close(): void
}
export type ControllerType<C extends Controller = Controller> = new (route: Route) => C

export interface Route {
  id: number
  /** Null for dialogs, sheets and previews, which are no pages. */
  name: string | null
  args: unknown
  view: ReactNode
  shownAt: number
  controllers: Map<ControllerType, Controller>
  /** Handles the back key, which otherwise closes the route. */
  onBack?: () => void
  complete(result: unknown): void
}

/** Each page by its name, loaded when it is first opened. */
export type RouteTable = Record<string, LoadPage>

/** The names of all pages, which `routes.ts` declares. */
// biome-ignore lint/suspicious/noEmptyInterface: `routes.ts` adds the names
export interface Pages {}
export type PageName = keyof Pages

/** The stack of open pages and dialogs, the topmost last. */
class Navigator {
  @observableShallow accessor routes: Route[] = []
  /** Closed routes whose closing animation is still running. */
  @observableShallow accessor leaving: Route[] = []
  @observableShallow accessor banner: { view: ReactNode; close(): void } | null = null
  /** A temporary message at the bottom of the page. The back key ignores it. */
  @observableRef accessor snackbar: ReactNode = null
  table: RouteTable = {}
  private nextId = 0

  /** Preloads the code of all pages, one after the other. Failures are ignored, because opening a page tries again. */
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

  /** True if no other page covers the route. Dialogs and sheets don't count. */
  isUncovered(route: Route): boolean {
    return this.routes.slice(this.routes.indexOf(route) + 1).every(({ name }) => name === null)
  }

  /** Opens a view above everything else. `closed` resolves with its result. */
  show<T>(view: ReactNode, { name = null, args }: { name?: string | null; args?: unknown } = {}) {
    const { promise, resolve } = Promise.withResolvers<T | undefined>()
    const complete = resolve as Route['complete']
    const route: Route = { id: this.nextId++, name, args, view, shownAt: performance.now(), controllers: new Map(), complete }
    this.routes.push(route)
    return { route, closed: promise, close: (result?: T) => this.close(route, result) }
  }

  /** Closes a route, even if it is not on top. Does nothing if it is closed already. */
  close(route: Route, result?: unknown) {
    if (!this.routes.includes(route)) return
    const isOnTop = this.routes.at(-1) === route
    this.routes = this.routes.filter((other) => other !== route)
    if (isOnTop && this.routes.length > 0 && !matchMedia('(prefers-reduced-motion: reduce)').matches) this.leaving.push(route)

    for (const controller of route.controllers.values()) controller.close()
    route.complete(result)
  }

  /** Closes a route, and all dialogs and sheets above it, because their questions no longer matter. */
  closeWithDialogs(route: Route, result?: unknown) {
    const routesAbove = this.routes.slice(this.routes.indexOf(route) + 1)
    if (this.routes.includes(route)) for (const dialog of routesAbove.reverse()) if (dialog.name === null) this.close(dialog)
    this.close(route, result)
  }

  removeLeaving(route: Route) {
    this.leaving = this.leaving.filter((other) => other !== route)
  }

  /** Handles the phone's back key and the back arrow of a page. Returns false if there was nothing to close. */
  back(): boolean {
    const topRoute = this.routes.at(-1)
    if (!this.banner && topRoute?.onBack) {
      topRoute.onBack()
      return true
    }
    const canGoBack = this.banner !== null || this.routes.length > 1
    pop()
    return canGoBack
  }
}
export const navigator = new Navigator()

/**
 * Returns a function that checks whether the same page or dialog is still on top. Use it after an `await`, before opening
 * something.
 */
export function createTopRouteCheck(): () => boolean {
  const topRoute = navigator.routes.at(-1)
  return () => navigator.routes.at(-1) === topRoute
}

/**
 * Opens a page, and resolves with its result when it closes. Does nothing if the page is already on top, unless
 * `preventDuplicates` is false.
 */
export function pushNamed<T>(
  name: PageName,
  { args, preventDuplicates = true }: { args?: unknown; preventDuplicates?: boolean } = {},
): Promise<T | undefined> {
  if (preventDuplicates && navigator.openRouteNames.at(-1) === name) return Promise.resolve(undefined)
  const load = navigator.table[name]
  if (load) return navigator.show<T>(<LazyPage load={load} onLeave={() => navigator.back()} />, { name, args }).closed
  showTextToast('暂未开放')
  return Promise.resolve(undefined)
}

/** Closes the topmost page or dialog. The last page always stays open. */
export function pop(result?: unknown) {
  if (navigator.banner) return navigator.banner.close()
  if (navigator.routes.length > 1) navigator.close(navigator.routes.at(-1)!, result)
}

/** Replaces the current page with another one. */
export function pushOffNamed(name: PageName, { args }: { args?: unknown } = {}) {
  const replacedRoute = navigator.routes.at(-1)
  void pushNamed(name, { args, preventDuplicates: false })
  if (replacedRoute && navigator.routes.at(-1) !== replacedRoute) navigator.close(replacedRoute)
}

/** Opens a page and closes everything else. */
export function pushOffAllNamed(name: PageName) {
  const replacedRoutes = [...navigator.routes]
  void pushNamed(name, { preventDuplicates: false })
  if (navigator.routes.length > replacedRoutes.length) for (const route of replacedRoutes.reverse()) navigator.close(route)
  navigator.snackbar = null
}

/** Closes everything above an open page. */
export function removeRouteUntil(name: PageName) {
  const keptIndex = navigator.routes.findLastIndex((route) => route.name === name)
  if (keptIndex < 0) return
  for (const route of navigator.routes.slice(keptIndex + 1).toReversed()) navigator.close(route)
}
