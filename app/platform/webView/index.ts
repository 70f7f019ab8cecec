import { WebView, type WebViewOptions } from './WebView'

export type { WebView, WebViewOptions }

export const webView = {
  init: async () => {},
  create: async (options: WebViewOptions) => new WebView(options),
}
