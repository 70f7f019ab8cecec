import type { RouteTable } from '../../core/pages/navigator'

export const feedbackRoutes = {
  '/complaints': async () => (await import('./MyComplaintsPage')).MyComplaintsPage,
  '/report': async () => (await import('./ReportPage')).ReportPage,
} satisfies RouteTable
