import { observer } from 'mobx-react-lite'
import { createContext, useContext, useLayoutEffect, useState } from 'react'
import styles from './NavigatorView.module.css'
import { type Controller, type ControllerType, navigator, type Route } from './navigator'
import { PageBoundary } from './PageBoundary'
import { useAfterPicture } from './useAfterPicture'
import { useKeptFocus } from './useKeptFocus'

const RouteContext = createContext<Route | null>(null)

/** Every open page stays mounted; covered ones are hidden and out of reach, and keep their size and scroll position. */
export const NavigatorView = observer(function NavigatorView() {
  const { routes, leaving, banner, note } = navigator
  useKeptFocus(routes.at(-1))
  // What has just been covered is put away behind the picture that answers the tap.
  const placed = Math.min(useAfterPicture(routes.length), routes.length)
  const topPage = routes.slice(0, placed).findLastIndex((route) => route.name !== null)
  return (
    <>
      {[...routes, ...leaving].map((route, index) => {
        const isLeaving = index >= routes.length
        return (
          <div
            key={route.id}
            className={`${route.name === null ? styles.overlay : styles.page} ${isLeaving ? styles.leaving : ''}`}
            data-first={index === 0 || undefined}
            data-covered={index < topPage || undefined}
            inert={isLeaving || index < placed - 1}
            onAnimationEnd={(event) => isLeaving && event.target === event.currentTarget && navigator.left(route)}
          >
            <RouteContext value={route}>
              <PageBoundary onLeave={routes.length > 1 ? () => navigator.close(route) : undefined}>{route.view}</PageBoundary>
            </RouteContext>
          </div>
        )
      })}
      {banner?.view}
      {note}
    </>
  )
})

/** The route that a page, dialog or sheet is shown by. */
export function useRoute<Args = unknown>() {
  return useContext(RouteContext) as Route & { args: Args }
}

/** The page's own controller, shared by all that is shown in its route. */
export function useController<C extends Controller>(type: ControllerType<C>): C {
  const route = useRoute()
  const [controller] = useState(() => {
    const made = (route.controllers.get(type) as C | undefined) ?? new type(route)
    route.controllers.set(type, made)
    return made
  })
  useLayoutEffect(() => controller.open(), [controller])
  return controller
}
