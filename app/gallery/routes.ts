import type { RouteTable } from '../core/pages/navigator'

/** For development: every shared widget in its states, on one page. */
export const widgetRoutes = {
  '/widgets': async () => (await import('./WidgetsPage')).WidgetsPage,
} satisfies RouteTable
