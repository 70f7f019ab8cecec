import { observable } from 'mobx'
import { StorageManager } from '../../core/account/StorageManager'
import { BaseController } from '../../core/BaseController'
import { showTextToast } from '../../core/pages/toast'
import { domains } from '../../core/requests/domains'
import { app } from '../../platform/app'
import { http } from '../../platform/http'
import { isWebAddress } from '../../platform/links'
import { type WebView, webView } from '../../platform/webView'
import { PageChannels } from './PageChannels'

export interface WebViewArgs {
  url: string
  title?: string | null
  /** A page of somebody else's. */
  thirdLink?: boolean
  /** Whether the strip behind the status bar is grey, not blue. */
  color?: boolean
  /** Given at all, the page can be shared once it is loaded. */
  share?: boolean
  /** The title bar offers to share the app. */
  isShare?: boolean
}

const aiSiteHost = import.meta.env.VITE_AI_SITE_HOST as string
const defaultTitle = 'Quillory'

export class QLYWebViewController extends BaseController<WebViewArgs> {
  @observable accessor view: WebView | null = null
  /** Where there is nothing to show, the line is missing, or the host. */
  @observable accessor page: 'coming' | 'shown' | 'missing' = 'coming'
  /** Somebody else's page where one of the platform's should be. Without our title bar it could pass for the app. */
  @observable accessor isStrange = !this.args.thirdLink && isWebAddress(this.args.url) && !domains.isOwn(this.args.url)

  get isAiSite() {
    return Boolean(aiSiteHost) && this.args.url.includes(aiSiteHost)
  }
  get isPayment() {
    return this.args.url.includes('/v3/vip')
  }
  get title() {
    if (this.isStrange) return domains.isOwn(this.args.url) ? '外部网页' : new URL(this.args.url).host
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
    this.untilClosed(app.onOnline(() => this.page === 'missing' && this.load()))
    void this.load()
  }

  /** In a new frame each time: in the same one the page that did not come would be a step to go back to. */
  load = async () => {
    this.view?.dispose()
    this.page = navigator.onLine ? 'coming' : 'missing'
    let pages = 0
    /** Not every page of the platform's says that it is one. Only after one that does, silence means somebody else's. */
    let canTell = this.isStrange
    const view = await webView.create({
      channels: new PageChannels(this).handlers,
      trusts: domains.trustedFromNow(),
      onPageFinished: async () => {
        const number = ++pages
        this.page = navigator.onLine ? 'shown' : 'missing'
        canTell ||= view.isOwnPage
        this.isStrange = canTell && !view.isOwnPage && !this.args.thirdLink
        const isMissing = this.page === 'shown' && !(await this.hasCome(view))
        if (isMissing && number === pages && view === this.view) this.page = 'missing' // else another page has come since
      },
    })
    if (this.isClosed) return view.dispose()
    const { token } = StorageManager.userLoginEntity ?? {}
    if (!this.args.thirdLink && token) void view.setUserAgent(token)
    this.view = view
    if (this.page === 'coming') void view.load(this.args.url)
  }

  /** A frame does not tell a page from what the browser says in its place. The platform's hosts can be asked. */
  private hasCome(view: WebView) {
    const { url } = this.args
    return view.isOwnPage || !domains.isOwn(url) || http.isThere(url)
  }

  override onClose() {
    void this.view?.clearCache()
    this.view?.dispose()
  }

  /** One page back; from a chat with the AI two, since its list lies between. Closes the screen when there is nothing to go back to. */
  stepBack = async ({ skipsAiList = true } = {}) => {
    const { view } = this
    if (!view || !(await view.canGoBack())) return this.leave()
    const isAiChat = Boolean(aiSiteHost) && (await view.currentUrl()).includes(`https://${aiSiteHost}/m/chat?index=`)
    void view.goBack()
    if (isAiChat && skipsAiList) void view.goBack()
  }
}
