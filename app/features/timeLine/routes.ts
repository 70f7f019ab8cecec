import type { RouteTable } from '../../core/pages/navigator'

export const timeLineRoutes: RouteTable = {
  '/timeLine': async () => (await import('./TimeLinePage')).TimeLinePage,
}
