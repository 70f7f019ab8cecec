import { observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { domains } from '../../core/requests/domains'
import { app } from '../../platform/app'
import { http } from '../../platform/http'
import { isWebAddress } from '../../platform/links'
import { type WebView, webView } from '../../platform/webView'
import { WebPageCalls } from './WebPageCalls'

export interface WebViewArgs {
  url: string
  title?: string | null
  /** Shows the page with a title bar, and without the user's token. For pages of third parties. */
  thirdLink?: boolean
  /** Whether the strip behind the status bar is grey, not blue. */
  color?: boolean
  /** If this is set, even to false, the page can be shared once it has loaded. */
  share?: boolean
  /** Whether the title bar has a button to share the app. */
  isShare?: boolean
}

const aiSiteHost = import.meta.env.VITE_AI_SITE_HOST as string
const defaultTitle = 'Quillory'

export class QLYWebViewController extends BaseController<WebViewArgs> {
  @observable accessor view: WebView | null = null
  /** `missing`: the phone is offline, or the host does not respond. */
  @observable accessor page: 'loading' | 'shown' | 'missing' = 'loading'
  /** Whether a third-party page has opened instead of the company's. It gets a title bar, so that it can't imitate the app. */
  @observable accessor isUnexpectedThirdParty = !this.args.thirdLink && isWebAddress(this.args.url) && !domains.isCompanyUrl(this.args.url)

  get isAiSite() {
    return Boolean(aiSiteHost) && this.args.url.includes(aiSiteHost)
  }
  get isPayment() {
    return this.args.url.includes('/v3/vip')
  }
  get title() {
    if (this.isUnexpectedThirdParty) return domains.isCompanyUrl(this.args.url) ? '外部网页' : new URL(this.args.url).host
    if (this.isPayment) return '支付'
    return this.args.thirdLink ? this.sharedTitle : undefined
  }
  get sharedTitle() {
    return this.args.title || defaultTitle
  }

  override onInit() {
    if (!isWebAddress(this.args.url)) {
      showTextToast('链接有误')
      return this.leave()
    }
    this.route.onBack = () => void this.stepBack()
    this.addCleanup(app.onOnline(() => this.page === 'missing' && this.load()))
    void this.load()
  }

  /** Loads the page in a new frame, because in the old one the failed page would stay in the history. */
  load = async () => {
    this.view?.dispose()
    this.page = 'loading'
    let pageCount = 0
    // `isOwnPage` is false even for some of the company's own pages. A false value proves that a page is a third party's only if
    // the opened address is not the company's, or if `isOwnPage` was true for an earlier page.
    let canDetectThirdParty = this.isUnexpectedThirdParty
    const view = await webView.create({
      channels: new WebPageCalls(this).handlers,
      trusts: domains.createOriginCheck(),
      onPageFinished: async () => {
        const pageNumber = ++pageCount
        this.page = navigator.onLine ? 'shown' : 'missing'
        canDetectThirdParty ||= view.isOwnPage
        this.isUnexpectedThirdParty = canDetectThirdParty && !view.isOwnPage && !this.args.thirdLink
        const isMissing = this.page === 'shown' && !(await this.hasLoaded(view))
        if (isMissing && pageNumber === pageCount && view === this.view) this.page = 'missing' // unless another page has loaded
      },
    })
    if (this.isClosed) return view.dispose()
    const { token } = StorageManager.userLoginEntity ?? {}
    if (!this.args.thirdLink && token) void view.setUserAgent(token)
    this.view = view
    if (navigator.onLine) void view.load(this.args.url)
    else this.page = 'missing'
  }

  /** Checks the company's hosts with a request, because a frame also reports the browser's error page as loaded. */
  private hasLoaded(view: WebView) {
    const { url } = this.args
    return view.isOwnPage || !domains.isCompanyUrl(url) || http.isReachable(url)
  }

  override onClose() {
    void this.view?.clearCache()
    this.view?.dispose()
  }

  /** Goes back one page, or two from an AI chat, to skip the list of chats. Closes the screen if there is no earlier page. */
  stepBack = async ({ skipsAiList = true } = {}) => {
    const { view } = this
    if (!view || !(await view.canGoBack())) return this.leave()
    const isAiChat = Boolean(aiSiteHost) && (await view.currentUrl()).includes(`https://${aiSiteHost}/m/chat?index=`)
    void view.goBack()
    if (isAiChat && skipsAiList) void view.goBack()
  }
}
