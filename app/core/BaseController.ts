import { app } from '../platform/app'
import { any, type Schema } from '../records/mapping'
import { whileLoggedIn } from './account/loginSignal'
import { StaleData } from './events'
import type { RowOf } from './lists/listResponse'
import { PagedList, type PagedListOptions } from './lists/PagedList'
import { PageController } from './pages/PageController'
import { showErrorToast, showTextToast, toasts } from './pages/toast'
import { RemoteValue } from './remoteValues/RemoteValue'
import { type ByChoiceOptions, RemoteValueByChoice } from './remoteValues/RemoteValueByChoice'
import { BaseResponse } from './requests/BaseResponse'
import { QLYNetwork, type RequestOptions } from './requests/QLYNetwork'

interface PageRequestOptions extends Pick<RequestOptions, 'params' | 'onFail' | 'onSendProgress' | 'signal'> {
  /** Whether the loading indicator is shown during the request. Default: true. */
  showLoadAnimation?: boolean
}

/** Whether the user sees the request's loading indicator and its failure. Both are shown by default. */
export type RequestVisibility = Pick<PageRequestOptions, 'showLoadAnimation' | 'onFail'>
/** Hides the loading indicator, but still shows failures. */
export const withoutIndicator = { showLoadAnimation: false }
/** Hides the loading indicator and failures. For requests in the background, and for lists, which show failures themselves. */
export const quietly = { showLoadAnimation: false, onFail: () => {} }

export interface ChangeOptions extends PageRequestOptions, Pick<RequestOptions, 'meaning' | 'subject' | 'hasHappened'> {
  /** Default: "post". */
  method?: RequestOptions['method']
  /** Asks for confirmation first: `confirm: () => showSelectDialogNew('确定取消订单吗？')`. If it resolves to false, nothing is sent. */
  confirm?: () => Promise<boolean>
}

interface ListOptions<Data> extends Omit<PagedListOptions<RowOf<Data>, Data>, 'hasMore'> {
  /** Default: "post". */
  method?: 'get' | 'post'
}

interface LoadOptions extends RequestVisibility {
  /** Default: "post". */
  method?: 'get' | 'post'
  /** Loads only on `load()`, not when the page opens. */
  isManual?: boolean
  /**
   * Reads the value again on `StaleData`. For values that the user only looks at, not for those that the user edits or chooses
   * from.
   */
  followsChanges?: boolean
}

interface ValueOptions<Data, Params> extends LoadOptions {
  /** The request parameters. With null, nothing is requested and the value is null. */
  getParams?: () => Params | null
  /** Called with each response that has data. */
  onLoaded?: (data: Data) => unknown
}

/** Base class of page controllers: sends requests, shows their failures, and loads the values and lists of the page. */
export class BaseController<Args = unknown> extends PageController<Args> {
  /** `getRequest` and `readByPost` only read, and are retried automatically. To change something, use `change` or `submit`. */
  getRequest<T>(schema: Schema<T>, path: string, options: PageRequestOptions = {}) {
    return this.request(schema, path, { ...options, method: 'get' })
  }
  readByPost<T>(schema: Schema<T>, path: string, options: PageRequestOptions = {}) {
    return this.request(schema, path, options)
  }
  putRequest<T>(schema: Schema<T>, path: string, options: ChangeOptions = {}) {
    return this.change(schema, path, { ...options, method: 'put' })
  }
  delRequest<T>(schema: Schema<T>, path: string, options: ChangeOptions = {}) {
    return this.change(schema, path, { ...options, method: 'delete' })
  }

  /** Changes something on the back end. Sent only once, with a request id. If the response is lost, `hasHappened` checks the outcome. */
  async change<T>(schema: Schema<T>, path: string, { confirm, ...options }: ChangeOptions = {}): Promise<BaseResponse<T>> {
    if (confirm && !(await confirm())) return new BaseResponse<T>()
    const response = await this.request(schema, path, { ...options, isChange: true })
    if (this.isCovered) StaleData.fire()
    return response
  }

  /** Like `change`, but shows a toast on success: `doneText` or the back end's message. Resolves to whether it succeeded. */
  async submit(path: string, options: ChangeOptions = {}, doneText?: string): Promise<boolean> {
    const { succeeded, code, msg } = await this.change(any, path, options)
    // The back end usually refuses a change because another user has changed the same data first.
    const isRefused = !succeeded && code !== null
    if (isRefused && !this.isCovered) StaleData.fire()
    if (!succeeded) return false
    toasts.removeErrors()
    showTextToast(doneText ?? (msg || '操作成功'))
    return true
  }

  /** A single value. It is loaded when the page opens, and again after a failure once the phone is back online. */
  remoteValue<Data, Params extends object>(
    schema: Schema<Data>,
    path: string,
    { getParams, onLoaded, isManual, followsChanges, ...options }: ValueOptions<Data, Params> = {},
  ) {
    const request = this.createRequest<Data, Params>(schema, path, options)
    return this.attachValue(new RemoteValue<Data, Params, RequestVisibility>({ getParams, request, onLoaded }), {
      isManual,
      followsChanges,
    })
  }
  /** Like `remoteValue`, for a value that depends on the user's choice. */
  remoteValueByChoice<Data, Choice, Params extends object>(
    schema: Schema<Data>,
    path: string,
    {
      getInitialChoice,
      completeChoice,
      getParams,
      isManual,
      followsChanges,
      ...options
    }: LoadOptions & ByChoiceOptions<Choice, Params, RequestVisibility>,
  ) {
    const request = this.createRequest<Data, Params>(schema, path, options)
    return this.attachValue(
      new RemoteValueByChoice<Data, Choice, Params, RequestVisibility>({ getInitialChoice, completeChoice, getParams }, request),
      { isManual, followsChanges },
    )
  }

  /** Loads a `RemoteValue` like `remoteValue` does. For values with a `request` function of their own. */
  attachValue<Value extends RemoteValue<any, any, RequestVisibility>>(
    source: Value,
    { isManual, followsChanges }: Pick<LoadOptions, 'isManual' | 'followsChanges'> = {},
  ): Value {
    if (!isManual) this.runOnOpen(() => void source.load())
    if (followsChanges) this.addCleanup(StaleData.on(() => source.wasRequested && void source.load(quietly)))
    // Waits for a pending request first, because one that was sent while offline may still fail.
    const retryFailed = async () => (await source.waitForLoad()) || (await source.load(quietly))
    this.addCleanup(app.onOnline((isOnline) => isOnline && void retryFailed()))
    return source
  }

  /** A list that is loaded page by page, beginning when it first appears. */
  pagesOf<Data>(schema: Schema<Data>, path: string, { size = 10, method, ...options }: ListOptions<Data> & { size?: number } = {}) {
    const request = this.createRequest(schema, path, { method, ...quietly })
    return this.attachList(new PagedList<RowOf<Data>, Data>(size, (page, params) => request({ ...params, ...page }), options))
  }
  /** Like `pagesOf`, for a list that comes in one response. */
  allOf<Data>(schema: Schema<Data>, path: string, { method, ...options }: ListOptions<Data> = {}) {
    const request = this.createRequest(schema, path, { method, ...quietly })
    const listOptions = { ...options, hasMore: () => false }
    return this.attachList(new PagedList<RowOf<Data>, Data>(Number.POSITIVE_INFINITY, (_page, params) => request(params), listOptions))
  }

  /** Refreshes a list on `StaleData`, until the page closes. `pagesOf` and `allOf` include this. */
  attachList<List extends PagedList<any, any>>(list: List): List {
    this.addCleanup(StaleData.on(() => list.wasRequested && list.isShown() && void list.refreshInPlace()))
    return list
  }

  private createRequest<Data, Params>(schema: Schema<Data>, path: string, defaults: LoadOptions) {
    return (params: Params, visibility: RequestVisibility = {}) => this.request(schema, path, { params, ...defaults, ...visibility })
  }

  /**
   * Never rejects. Shows a failure as a toast, unless `onFail` is given. Once the page has closed, only failed changes are shown.
   * Never settles if the page's login has ended.
   */
  private request<T>(
    schema: Schema<T>,
    path: string,
    { method = 'post', params, showLoadAnimation = true, onFail, ...options }: ChangeOptions & Pick<RequestOptions, 'isChange'>,
  ): Promise<BaseResponse<T>> {
    const { login } = this
    const payload = method === 'get' ? { queryParams: params as Record<string, unknown> } : { params }
    const showFailure = (message: string) => void ((options.isChange || !this.isClosed) && showErrorToast(message))
    const request = QLYNetwork.request(schema, path, { ...options, ...payload, method, onFail: onFail ?? showFailure, login, home: true })
    return whileLoggedIn(showLoadAnimation ? this.showLoadingDuring(request) : request, login)
  }
}
