import type { RouteTable } from '../../core/navigator'

export const visitRoutes: RouteTable = {
  '/externalTask': async () => (await import('./tasks/ExternalTaskPage')).ExternalTaskPage,
  '/createVisit': async () => (await import('./create/CreateVisitPage')).CreateVisitPage,
  '/distributionCustomer': async () => (await import('./assign/DistributionCustomerPage')).DistributionCustomerPage,
  '/rejectCustomer': async () => (await import('./opinion/RejectCustomerPage')).RejectCustomerPage,
}
