import type { RouteTable } from '../../core/pages/navigator'

export const webViewRoutes: RouteTable = {
  '/webView': async () => (await import('./WebViewPage')).WebViewPage,
}
