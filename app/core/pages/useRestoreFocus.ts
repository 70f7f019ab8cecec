import { useLayoutEffect } from 'react'
import { keyboardFieldSelector } from '../../platform/app'
import { announcePage } from './focus'
import type { Route } from './navigator'

const focusRestorers = new WeakMap<Route, () => void>()

/** Restores the focus when a route is back on top, so that keyboard users can go on where they were. */
export function useRestoreFocus(topRoute: Route | undefined) {
  useLayoutEffect(() => {
    if (!topRoute) return
    focusRestorers.get(topRoute)?.()
    return () => {
      const focused = document.activeElement
      // Keeps the outline as it was. By default, browsers add one if the last input was a key, even if the element was tapped.
      const focusOptions = { preventScroll: true, focusVisible: focused?.matches(':focus-visible') }
      focusRestorers.set(topRoute, () => {
        if (focused instanceof HTMLElement && !focused.matches(keyboardFieldSelector)) focused.focus(focusOptions)
        announcePage()
      })
    }
  }, [topRoute])
}
