import { observable } from 'mobx'
import type { Route } from './navigator'

/** Number of pending operations that disable a page, sheet or dialog. */
const lockCounts = observable.map<Route, number>([], { deep: false })

/** Whether form fields are disabled, so that the user can't change them while they are being sent. */
export const areFieldsLocked = (route: Route) => lockCounts.has(route)

/** Disables the form fields of a route until `work` ends. */
export async function lockFields<T>(route: Route, work: Promise<T>): Promise<T> {
  lockCounts.set(route, (lockCounts.get(route) ?? 0) + 1)
  try {
    return await work
  } finally {
    const remainingLocks = lockCounts.get(route)! - 1
    if (remainingLocks) lockCounts.set(route, remainingLocks)
    else lockCounts.delete(route)
  }
}
