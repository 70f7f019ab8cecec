import type { RouteTable } from '../../core/pages/navigator'

/** In the names of these pages, a "bill" is the sale of a membership, submitted for review. */
export const sellingRoutes = {
  '/billList': async () => (await import('./bills/BillListPage')).BillListPage,
  '/dealerMap': async () => (await import('./board/DealerMapPage')).DealerMapPage,
  '/personnelReporting': async () => (await import('./staffReport/PersonnelReportingPage')).PersonnelReportingPage,
  '/serviceDepartment': async () => (await import('./serviceSeats/ServiceDepartmentPage')).ServiceDepartmentPage,
} satisfies RouteTable
