import { FrameSteps } from './FrameSteps'
import { WebView, type WebViewOptions } from './WebView'

export type { WebView }

export const webView = {
  async create(options: WebViewOptions) {
    await FrameSteps.forgotten
    return new WebView(options)
  },
}
