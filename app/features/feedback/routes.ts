import type { RouteTable } from '../../core/navigator'

export const feedbackRoutes: RouteTable = {
  '/complaints': async () => (await import('./MyComplaintsPage')).MyComplaintsPage,
  '/report': async () => (await import('./ReportPage')).ReportPage,
}
