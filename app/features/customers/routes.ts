import type { RouteTable } from '../../core/pages/navigator'

export const customerRoutes = {
  '/intendedCustomers': async () => (await import('./intended/IntendedCustomersPage')).IntendedCustomersPage,
  '/searchCustomers': async () => (await import('./search/SearchCustomersPage')).SearchCustomersPage,
  '/createIntent': async () => (await import('./create/CreateIntentPage')).CreateIntentPage,
  '/dealList': async () => (await import('./deals/DealListPage')).DealListPage,
  '/customersDetail': async () => (await import('./details/CustomersDetailPage')).CustomersDetailPage,
  '/openSeaCustomers': async () => (await import('./pool/OpenSeaCustomersPage')).OpenSeaCustomersPage,
  '/externalTask': async () => (await import('./visits/tasks/ExternalTaskPage')).ExternalTaskPage,
  '/selectExternalCustomers': async () => (await import('./visits/choose/SelectExternalCustomersPage')).SelectExternalCustomersPage,
  '/createVisit': async () => (await import('./visits/create/CreateVisitPage')).CreateVisitPage,
  '/distributionCustomer': async () => (await import('./visits/assign/DistributionCustomerPage')).DistributionCustomerPage,
  '/rejectCustomer': async () => (await import('./visits/opinion/RejectCustomerPage')).RejectCustomerPage,
} satisfies RouteTable
