import type { RouteTable } from '../../../core/pages/navigator'

export const chatRecordRoutes = {
  '/chatRecordSearch': async () => (await import('./search/ChatRecordSearchPage')).ChatRecordSearchPage,
  '/chatRecordBrowser': async () => (await import('./browser/ChatRecordBrowserPage')).ChatRecordBrowserPage,
  '/messageDetail': async () => (await import('./MessageDetailPage')).MessageDetailPage,
  '/notice': async () => (await import('./NoticePage')).NoticePage,
} satisfies RouteTable
