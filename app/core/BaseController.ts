import { observable } from 'mobx'
import { app } from '../platform/app'
import { any, type Kind } from '../records/mapping'
import { loading } from './pages/loading'
import { type Controller, navigator, type Route } from './pages/navigator'
import { showTextToast } from './pages/toast'
import type { BaseResponse } from './requests/BaseResponse'
import { QLYNetwork, type RequestOptions } from './requests/QLYNetwork'

type PageState = 'LOADING' | 'SUCCESS' | 'EMPTY' | 'ERROR'

export interface PageRequestOptions<T> extends Omit<RequestOptions<T>, 'method' | 'queryParams' | 'ossReq'> {
  /** The loading indicator shows until the answer has come; so it does unless this is false. */
  showLoadAnimation?: boolean
}

/** For a request that the user sees nothing of, also when it fails: what is shown already stays, or a list says so itself. */
export const quietly = { showLoadAnimation: false, onFail: () => {} }

/** What every page's controller stands on: requests that tell the user how they ended, and a beginning and an end. */
export class BaseController<Args = unknown> implements Controller {
  @observable accessor state: PageState = 'LOADING'
  errMsg: string | null = null
  private isOpen = false
  private readonly closing = Promise.withResolvers<void>()
  private readonly endings: (() => void)[] = []

  constructor(protected readonly route: Route) {}

  /** What the page was opened with. */
  get args() {
    return this.route.args as Args
  }

  /** Something may have been opened over the page, or the page left, while an answer was on its way. */
  get isOnTop() {
    return navigator.routes.at(-1) === this.route
  }

  /** An answer that comes later may be meant for an account that has ended. */
  get isClosed() {
    return !navigator.routes.includes(this.route)
  }

  /** When the page is first shown. */
  onInit(): void {}
  /** When the page has been closed. */
  onClose(): void {}

  /** Takes off a listener, stops a timer and the like when the page closes. */
  untilClosed(ending: () => void) {
    this.endings.push(ending)
  }

  open() {
    if (this.isOpen) return
    this.isOpen = true
    this.onInit()
  }

  close() {
    this.closing.resolve()
    for (const ending of this.endings) ending()
    this.onClose()
  }

  /** Reads what the page is there for. Where that fails, it is read again when the network is back. */
  protected readPage(read: () => Promise<unknown>) {
    void read()
    this.untilClosed(app.onOnline((isOnline) => isOnline && this.state === 'ERROR' && void read()))
  }

  /** Closes the page, whatever lies over it. */
  leave = () => navigator.close(this.route)
  /** Closes the page, and tells whoever opened it that what it was for is done. */
  complete = () => navigator.close(this.route, true)

  getRequest<T>(kind: Kind<T>, path: string, { params, ...options }: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'get', queryParams: params as Record<string, unknown> })
  }
  postRequest<T>(kind: Kind<T>, path: string, options: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'post' })
  }
  putRequest<T>(kind: Kind<T>, path: string, options: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'put' })
  }
  delRequest<T>(kind: Kind<T>, path: string, options: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'delete' })
  }

  /** The loading indicator shows until this has come. Whoever has left the page does not wait for it. */
  waitFor<T>(work: Promise<T>): Promise<T> {
    void loading.during(Promise.race([work, this.closing.promise]))
    return work
  }

  /** Has the back end change something, tells the user when that is done, in its own words or these, and answers whether it is. */
  async submit(path: string, options: PageRequestOptions<unknown> = {}, doneText?: string): Promise<boolean> {
    const { succeeded, msg } = await this.postRequest(any, path, options)
    if (succeeded) showTextToast(doneText ?? (msg || '操作成功'))
    return succeeded
  }

  /** Never rejects. A failure is a toast, unless `onFail` takes it. */
  private request<T>(kind: Kind<T>, path: string, { showLoadAnimation = true, ...options }: PageRequestOptions<T> & RequestOptions<T>) {
    const answer: Promise<BaseResponse<T>> = QLYNetwork.request(kind, path, {
      ...options,
      onSuccess: (response, data) => {
        this.changeState(data === null ? 'EMPTY' : 'SUCCESS')
        options.onSuccess?.(response, data)
      },
      onFail: (text, code) => {
        this.errMsg = text
        this.changeState('ERROR')
        if (options.onFail) options.onFail(text, code)
        else showTextToast(text)
      },
    })
    return showLoadAnimation ? this.waitFor(answer) : answer
  }

  /** What has once been shown stays, whatever a later request ends in. */
  private changeState(state: PageState) {
    if (this.state !== 'SUCCESS') this.state = state
  }
}
