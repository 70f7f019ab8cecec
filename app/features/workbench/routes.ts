import type { RouteTable } from '../../core/navigator'

export const workbenchRoutes: RouteTable = {
  '/notice': async () => (await import('./notice/NoticePage')).NoticePage,
}
