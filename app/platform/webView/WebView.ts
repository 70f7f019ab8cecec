import { isWebAddress } from '../links'
import { wait } from '../wait'
import type { FromPage, ToPage } from './connectPage'
import { FrameSteps } from './FrameSteps'

export interface WebViewOptions {
  /** What the platform's own pages may ask of the app. */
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

/** Pages from elsewhere work as in a tab of their own, but can't lead the app away. */
const pageRights = 'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-modals allow-downloads'

export class WebView {
  /** To be put into the page once: a frame that is moved loads anew. */
  readonly element = document.createElement('iframe')
  private readonly steps = new FrameSteps()
  private address = ''
  private userAgent: string | null = null
  private page: OwnPage | null = null

  constructor(private readonly options: WebViewOptions) {
    this.element.setAttribute('sandbox', pageRights)
    this.element.style.border = '0'
    this.element.addEventListener('load', this.finish)
    window.addEventListener('message', this.receive)
  }

  async load(url: string) {
    this.address = isWebAddress(url) ? url : 'about:blank'
    // On the whole screen a page could pass for the app.
    this.element.allow = this.options.trusts?.(new URL(this.address).origin) ? 'fullscreen; clipboard-write' : 'clipboard-write'
    this.element.src = this.address
  }

  async setUserAgent(text: string) {
    this.userAgent = text
    this.tellUserAgent()
  }

  /** Whether the present page has made itself known as one of the platform's own. */
  get isOwnPage() {
    return this.page !== null
  }

  canGoBack = async () => (this.steps.isOnTop && this.page?.canGoBack) || this.steps.canGoBack
  goBack = async () => this.steps.goBack()
  currentUrl = async () => this.page?.url ?? this.address

  /** Calls a function that the page has named for it. A page that has another origin by now does not get the text. */
  async call(functionName: string, text: string, origin = this.page?.origin) {
    if (origin) this.tell({ call: functionName, text }, origin)
  }

  /** The browser keeps its cache by itself. */
  async clearCache() {}

  /** What the platform's own page has stored. A page of the app's own origin shares the app's storage, which stays. */
  async clearLocalStorage() {
    if (this.page && this.page.origin !== location.origin) this.tell({ clearLocalStorage: true }, this.page.origin)
  }

  dispose() {
    window.removeEventListener('message', this.receive)
    this.element.removeEventListener('load', this.finish)
    this.element.remove()
    this.steps.forget()
  }

  private finish = async () => {
    if (!this.element.src) return // the empty frame
    this.steps.loaded()
    const { page } = this
    if (!page?.isLoading) await wait(100) // a short page is loaded before its message has come
    if (!this.element.isConnected) return
    if (this.page?.isLoading) this.page.isLoading = false
    else if (this.page === page) this.page = null // else the next one has come meanwhile
    this.options.onPageFinished?.()
  }

  private receive = ({ source, origin, data }: MessageEvent<FromPage | null>) => {
    if (source !== this.element.contentWindow || !this.options.trusts?.(origin) || typeof data !== 'object' || !data) return
    if ('page' in data) {
      const isNew = data.page.isLoading || !this.page
      this.page = { origin, ...data.page }
      if (isNew) this.tellUserAgent()
    } else if (Object.hasOwn(this.options.channels ?? {}, data.channel)) {
      this.options.channels![data.channel]!(String(data.text), origin)
    }
  }

  private tellUserAgent() {
    if (this.page && this.userAgent !== null) this.tell({ userAgent: this.userAgent }, this.page.origin)
  }

  private tell(message: ToPage, origin: string) {
    this.element.contentWindow?.postMessage(message, origin)
  }
}
