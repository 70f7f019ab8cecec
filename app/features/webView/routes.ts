import type { RouteTable } from '../../core/navigator'

export const webViewRoutes: RouteTable = {
  '/webView': async () => (await import('./WebViewPage')).WebViewPage,
}
