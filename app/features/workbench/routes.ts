import type { RouteTable } from '../../core/navigator'

export const workbenchRoutes: RouteTable = {
  '/selectExternalCustomers': async () => (await import('./visit/SelectExternalCustomersPage')).SelectExternalCustomersPage,
  '/notice': async () => (await import('./notice/NoticePage')).NoticePage,
}
