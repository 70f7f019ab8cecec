import { isWebAddress } from '../links'
import { wait } from '../wait'
import type { AppMessage, PageMessage } from './connectPage'
import { FrameHistory } from './FrameHistory'

export interface WebViewOptions {
  /** Handlers for messages from the company's own pages, by channel. */
  channels?: Record<string, (text: string, origin: string) => void>
  /** Whether pages of this origin may use the channels and know the user agent, which carries the login token. */
  trusts?(origin: string): boolean
  onPageFinished?(): void
}

interface OwnPage {
  origin: string
  url: string
  canGoBack: boolean
  isLoading: boolean
}

/** Pages work as in a browser tab, but can't navigate the app's own window. */
const pageRights = 'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-modals allow-downloads'

export class WebView {
  /** Add it to the page only once, because an iframe reloads when it is moved. */
  readonly element = document.createElement('iframe')
  private readonly frameHistory = new FrameHistory()
  private address = ''
  private userAgent: string | null = null
  private ownPage: OwnPage | null = null

  constructor(private readonly options: WebViewOptions) {
    this.element.setAttribute('sandbox', pageRights)
    this.element.style.border = '0'
    this.element.addEventListener('load', this.handleLoad)
    window.addEventListener('message', this.handleMessage)
  }

  async load(url: string) {
    this.address = isWebAddress(url) ? url : 'about:blank'
    // Only trusted pages get fullscreen mode, because in it a page could imitate the app.
    this.element.allow = this.options.trusts?.(new URL(this.address).origin) ? 'fullscreen; clipboard-write' : 'clipboard-write'
    this.element.src = this.address
  }

  async setUserAgent(text: string) {
    this.userAgent = text
    this.sendUserAgent()
  }

  /** Whether the current page has identified itself as one of the company's own. */
  get isOwnPage() {
    return this.ownPage !== null
  }

  canGoBack = async () => (this.frameHistory.isOnTop && this.ownPage?.canGoBack) || this.frameHistory.canGoBack
  goBack = async () => this.frameHistory.goBack()
  currentUrl = async () => this.ownPage?.url ?? this.address

  /** Calls a global function that the page offers to the app. The page doesn't get the text if it now has another origin. */
  async call(functionName: string, text: string, origin = this.ownPage?.origin) {
    if (origin) this.send({ call: functionName, text }, origin)
  }

  /** Does nothing, because a page can't clear the browser's cache. */
  async clearCache() {}

  /** Clears the storage of the company's own page, unless the page has the app's origin and so shares its storage. */
  async clearLocalStorage() {
    if (this.ownPage && this.ownPage.origin !== location.origin) this.send({ clearLocalStorage: true }, this.ownPage.origin)
  }

  dispose() {
    window.removeEventListener('message', this.handleMessage)
    this.element.removeEventListener('load', this.handleLoad)
    this.element.remove()
    this.frameHistory.forget()
  }

  private handleLoad = async () => {
    if (!this.element.src) return // the iframe is still empty
    this.frameHistory.loaded()
    const { ownPage } = this
    if (!ownPage?.isLoading) await wait(100) // a short page may have loaded before its message to the app arrives
    if (!this.element.isConnected) return
    if (this.ownPage?.isLoading) this.ownPage.isLoading = false
    else if (this.ownPage === ownPage) this.ownPage = null // without a message, the page is not the company's own
    this.options.onPageFinished?.()
  }

  private handleMessage = ({ source, origin, data }: MessageEvent<PageMessage | null>) => {
    if (source !== this.element.contentWindow || !this.options.trusts?.(origin) || typeof data !== 'object' || !data) return
    if ('page' in data) {
      const isNew = data.page.isLoading || !this.ownPage
      this.ownPage = { origin, ...data.page }
      if (isNew) this.sendUserAgent()
    } else if (Object.hasOwn(this.options.channels ?? {}, data.channel)) {
      this.options.channels![data.channel]!(String(data.text), origin)
    }
  }

  private sendUserAgent() {
    if (this.ownPage && this.userAgent !== null) this.send({ userAgent: this.userAgent }, this.ownPage.origin)
  }

  private send(message: AppMessage, origin: string) {
    this.element.contentWindow?.postMessage(message, origin)
  }
}
