import { observer } from 'mobx-react-lite'
import { createContext, useContext, useLayoutEffect, useState } from 'react'
import styles from './NavigatorView.module.css'
import { type Controller, type ControllerType, navigator, type Route } from './navigator'
import { PageBoundary } from './PageBoundary'
import { useNextFrameValue } from './useNextFrameValue'
import { useRestoreFocus } from './useRestoreFocus'

const RouteContext = createContext<Route | null>(null)

/** Keeps all open pages mounted. Covered pages are hidden and inert, but keep their size and scroll position. */
export const NavigatorView = observer(function NavigatorView() {
  const { routes, leaving, banner, snackbar } = navigator
  useRestoreFocus(routes.at(-1))
  // A covered page is hidden one frame later, so that the response to the tap is drawn first.
  const shownCount = Math.min(useNextFrameValue(routes.length), routes.length)
  const topPageIndex = routes.slice(0, shownCount).findLastIndex((route) => route.name !== null)
  return (
    <>
      {[...routes, ...leaving].map((route, index) => {
        const isLeaving = index >= routes.length
        return (
          <div
            key={route.id}
            className={`${route.name === null ? styles.overlay : styles.page} ${isLeaving ? styles.leaving : ''}`}
            data-first={index === 0 || undefined}
            data-covered={index < topPageIndex || undefined}
            inert={isLeaving || index < shownCount - 1}
            onAnimationEnd={(event) => isLeaving && event.target === event.currentTarget && navigator.removeLeaving(route)}
          >
            <RouteContext value={route}>
              <PageBoundary onLeave={routes.length > 1 ? () => navigator.close(route) : undefined}>{route.view}</PageBoundary>
            </RouteContext>
          </div>
        )
      })}
      {banner?.view}
      {snackbar}
    </>
  )
})

/** The route of the surrounding page, dialog or sheet. */
export function useRoute<Args = unknown>() {
  return useContext(RouteContext) as Route & { args: Args }
}

/** The controller of the page, shared by all components in its route. */
export function useController<C extends Controller>(type: ControllerType<C>): C {
  const route = useRoute()
  const [controller] = useState(() => {
    const instance = (route.controllers.get(type) as C | undefined) ?? new type(route)
    route.controllers.set(type, instance)
    return instance
  })
  useLayoutEffect(() => controller.open(), [controller])
  return controller
}
