import type { RouteTable } from '../../core/pages/navigator'

export const resourceRoutes = {
  '/resourceLib': async () => (await import('./library/ResourceLibPage')).ResourceLibPage,
  '/resourceLibProgress': async () => (await import('./downloads/ResourceLibProgressPage')).ResourceLibProgressPage,
  '/resourceLibSearch': async () => (await import('./search/ResourceLibSearchPage')).ResourceLibSearchPage,
} satisfies RouteTable
