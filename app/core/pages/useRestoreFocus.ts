import { useLayoutEffect } from 'react'
import { keyboardFieldSelector } from '../../platform/app'
import { announcePage } from './focus'
import type { Route } from './navigator'

const focusRestorers = new WeakMap<Route, () => void>()

/** Restores the focus when a route is back on top, so that keyboard users can go on where they were. */
export function useRestoreFocus(top: Route | undefined) {
  useLayoutEffect(() => {
    if (!top) return
    focusRestorers.get(top)?.()
    return () => {
      const focused = document.activeElement
      // Keeps the outline as it was. By default, browsers add one if the last input was a key, even if the element was tapped.
      const focusOptions = { preventScroll: true, focusVisible: focused?.matches(':focus-visible') }
      focusRestorers.set(top, () => {
        if (focused instanceof HTMLElement && !focused.matches(keyboardFieldSelector)) focused.focus(focusOptions)
        announcePage()
      })
    }
  }, [top])
}
