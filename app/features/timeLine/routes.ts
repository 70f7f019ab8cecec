import type { RouteTable } from '../../core/pages/navigator'

export const timeLineRoutes = {
  '/timeLine': async () => (await import('./TimeLinePage')).TimeLinePage,
} satisfies RouteTable
