import { observable } from 'mobx'
import type { Route } from './navigator'

/** Number of pending operations that disable a page, sheet or dialog. */
const holds = observable.map<Route, number>([], { deep: false })

/** Whether form fields are disabled, so that the user can't change them while they are being sent. */
export const areFieldsLocked = (route: Route) => holds.has(route)

/** Disables the form fields of a route until `work` ends. */
export async function lockFields<T>(route: Route, work: Promise<T>): Promise<T> {
  holds.set(route, (holds.get(route) ?? 0) + 1)
  try {
    return await work
  } finally {
    const left = holds.get(route)! - 1
    if (left) holds.set(route, left)
    else holds.delete(route)
  }
}
