import type { RouteTable } from '../../core/pages/navigator'

export const webViewRoutes = {
  '/webView': async () => (await import('./WebViewPage')).WebViewPage,
} satisfies RouteTable
