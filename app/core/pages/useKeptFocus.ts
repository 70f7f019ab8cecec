import { useLayoutEffect } from 'react'
import { typing } from '../../platform/app'
import { tellPlace } from './focus'
import type { Route } from './navigator'

const focusedOn = new WeakMap<Route, Element | null>()

/** What had the focus on a route has it again when the route is back on top: after a choice, a keyboard goes on from there. */
export function useKeptFocus(top: Route | undefined) {
  useLayoutEffect(() => {
    if (!top) return
    const focused = focusedOn.get(top)
    if (focused instanceof HTMLElement && !focused.matches(typing)) focused.focus({ preventScroll: true })
    if (focused) tellPlace()
    return () => void focusedOn.set(top, document.activeElement)
  }, [top])
}
