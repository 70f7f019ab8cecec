import { observable } from 'mobx'
import type { Route } from './navigator'

/** How much is under way that a page, sheet or dialog stands still for. */
const holds = observable.map<Route, number>([], { deep: false })

/** It stands still: what goes out is what stood there at the tap. */
export const isHeld = (route: Route) => holds.has(route)

/** Holds what the user has filled in until this has ended. */
export async function hold<T>(route: Route, work: Promise<T>): Promise<T> {
  holds.set(route, (holds.get(route) ?? 0) + 1)
  try {
    return await work
  } finally {
    const left = holds.get(route)! - 1
    if (left) holds.set(route, left)
    else holds.delete(route)
  }
}
