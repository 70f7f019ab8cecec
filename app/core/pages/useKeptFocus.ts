import { useLayoutEffect } from 'react'
import { typing } from '../../platform/app'
import { tellPlace } from './focus'
import type { Route } from './navigator'

const waysBack = new WeakMap<Route, () => void>()

/** What had the focus on a route has it again when the route is back on top: after a choice, a keyboard goes on from there. */
export function useKeptFocus(top: Route | undefined) {
  useLayoutEffect(() => {
    if (!top) return
    waysBack.get(top)?.()
    return () => {
      const focused = document.activeElement
      // By itself the browser outlines it after any typing, also for who had tapped it with a finger.
      const look = { preventScroll: true, focusVisible: focused?.matches(':focus-visible') }
      waysBack.set(top, () => {
        if (focused instanceof HTMLElement && !focused.matches(typing)) focused.focus(look)
        tellPlace()
      })
    }
  }, [top])
}
