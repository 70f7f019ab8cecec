import { FrameHistory } from './FrameHistory'
import { WebView, type WebViewOptions } from './WebView'

export type { WebView }

export const webView = {
  async create(options: WebViewOptions) {
    await FrameHistory.forgotten
    return new WebView(options)
  },
}
