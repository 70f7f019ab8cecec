import { WebView, type WebViewOptions } from './WebView'

export type { WebView }

export const webView = {
  create: async (options: WebViewOptions) => new WebView(options),
}
