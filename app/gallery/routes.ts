import type { RouteTable } from '../core/pages/navigator'

/** For development: shared widgets in their states, on one page. */
export const widgetRoutes = {
  '/widgets': async () => (await import('./WidgetsPage')).WidgetsPage,
} satisfies RouteTable
