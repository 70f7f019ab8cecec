import type { RouteTable } from '../../core/navigator'

export const customerRoutes: RouteTable = {
  '/intendedCustomers': async () => (await import('./intended/IntendedCustomersPage')).IntendedCustomersPage,
  '/searchCustomers': async () => (await import('./SearchCustomersPage')).SearchCustomersPage,
  '/createIntent': async () => (await import('./create/CreateIntentPage')).CreateIntentPage,
  '/dealList': async () => (await import('./deals/DealListPage')).DealListPage,
  '/customersDetail': async () => (await import('./details/CustomersDetailPage')).CustomersDetailPage,
  '/openSeaCustomers': async () => (await import('./pool/OpenSeaCustomersPage')).OpenSeaCustomersPage,
}
