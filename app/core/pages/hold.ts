import { observable } from 'mobx'
import type { Route } from './navigator'

const held = observable.set<Route>([], { deep: false })

/** A page, sheet or dialog that stands still: what goes out is what stood there at the tap. */
export const isHeld = (route: Route) => held.has(route)

/** Holds what the user has filled in until this has ended. */
export async function hold<T>(route: Route, work: Promise<T>): Promise<T> {
  held.add(route)
  try {
    return await work
  } finally {
    held.delete(route)
  }
}
