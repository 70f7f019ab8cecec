/*
 * Loads the module of `/notice` when its route function is called.
 */
import type { RouteTable } from '../../core/navigator'

export const workbenchRoutes: RouteTable = {
  '/notice': async () => (await import('./messageSearch/NoticePage')).NoticePage,
}
