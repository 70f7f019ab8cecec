import { app } from '../platform/app'
import { any, type Kind } from '../records/mapping'
import { whileLoggedIn } from './account/presentLogin'
import { type Choosing, ChosenAnswer } from './answers/ChosenAnswer'
import { SingleAnswer } from './answers/SingleAnswer'
import { LateChange } from './events'
import type { RowOf } from './lists/answers'
import { byFilter } from './lists/byFilter'
import { PagedList } from './lists/PagedList'
import { PageController } from './pages/PageController'
import { refuse, showTextToast, toasts } from './pages/toast'
import { BaseResponse } from './requests/BaseResponse'
import { QLYNetwork, type RequestOptions } from './requests/QLYNetwork'

interface PageRequestOptions extends Pick<RequestOptions, 'params' | 'onFail' | 'onSendProgress' | 'signal'> {
  /** Whether the loading indicator is shown during the request. Default: true. */
  showLoadAnimation?: boolean
}

/** How visible a request is to the user: fully by default, otherwise `inBackground` or `quietly`. */
export type Manner = Pick<PageRequestOptions, 'showLoadAnimation' | 'onFail'>
/** Hides the loading indicator, but still shows failures. */
export const inBackground = { showLoadAnimation: false }
/** Hides the loading indicator and failures, because the old content stays or a list shows the failure itself. */
export const quietly = { showLoadAnimation: false, onFail: () => {} }

export interface ChangeOptions extends PageRequestOptions, Pick<RequestOptions, 'meaning' | 'about' | 'hasHappened'> {
  /** "post" when left out. */
  method?: RequestOptions['method']
  /** Asks for confirmation first: `asks: () => showSelectDialogNew('确定取消订单吗？')`. Without a yes nothing is sent. */
  asks?: () => Promise<boolean>
}

interface ListOptions<Answer> {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** Further request parameters. Changes apply from the next reload on. */
  by?: () => object
  /** Returns the rows. Needed only if the response is no array and has no "records", "rows", "list" or "data". */
  rows?: (answer: Answer) => RowOf<Answer>[] | null
  /** Loads only on `reload()`, not when the list first appears. For searches, or lists that depend on a choice. */
  isReadLater?: boolean
}

interface AskOptions extends Manner {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** Loads only on `read()`, not when the page opens. */
  isReadLater?: boolean
  /** Reads the value again on `LateChange`. For figures and states, not for what the user edits or chooses from. */
  followsChanges?: boolean
}

interface AnswerOptions<Answer, Question> extends AskOptions {
  /** The request parameters. With null, nothing is requested and the value is null. */
  by?: () => Question | null
  /** Called with each response that has data. */
  take?: (answer: Answer) => unknown
}

/** Base class of page controllers: sends requests, shows their failures, and loads the values and lists of the page. */
export class BaseController<Args = unknown> extends PageController<Args> {
  /** `getRequest` and `readByPost` only read, and are retried automatically. To change something, use `change` or `submit`. */
  getRequest<T>(kind: Kind<T>, path: string, options: PageRequestOptions = {}) {
    return this.request(kind, path, { ...options, method: 'get' })
  }
  readByPost<T>(kind: Kind<T>, path: string, options: PageRequestOptions = {}) {
    return this.request(kind, path, options)
  }
  putRequest<T>(kind: Kind<T>, path: string, options: ChangeOptions = {}) {
    return this.change(kind, path, { ...options, method: 'put' })
  }
  delRequest<T>(kind: Kind<T>, path: string, options: ChangeOptions = {}) {
    return this.change(kind, path, { ...options, method: 'delete' })
  }

  /** Changes something on the back end. Sent only once, with a request id. If the response is lost, `hasHappened` checks the outcome. */
  async change<T>(kind: Kind<T>, path: string, { asks, ...options }: ChangeOptions = {}): Promise<BaseResponse<T>> {
    if (asks && !(await asks())) return new BaseResponse<T>()
    const answer = await this.request(kind, path, { ...options, once: true })
    if (this.isCovered) LateChange.fire()
    return answer
  }

  /** Like `change`, but shows a toast on success: `doneText` or the back end's message. Resolves to whether it succeeded. */
  async submit(path: string, options: ChangeOptions = {}, doneText?: string): Promise<boolean> {
    const { succeeded, code, msg } = await this.change(any, path, options)
    const isRefused = !succeeded && code !== null // usually because another user was faster
    if (isRefused && !this.isCovered) LateChange.fire()
    if (!succeeded) return false
    toasts.withdrawComplaints()
    showTextToast(doneText ?? (msg || '操作成功'))
    return true
  }

  /** A single value. It is loaded when the page opens, and again after a failure once the phone is back online. */
  answerOf<Answer, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { by, take, isReadLater, followsChanges, ...options }: AnswerOptions<Answer, Question> = {},
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new SingleAnswer<Answer, Question, Manner>({ by, ask, take }), { isReadLater, followsChanges })
  }
  /** Like `answerOf`, for a value that depends on the user's choice. */
  chosenAnswerOf<Answer, Choice, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { start, complete, by, isReadLater, followsChanges, ...options }: AskOptions & Choosing<Choice, Question, Manner>,
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new ChosenAnswer<Answer, Choice, Question, Manner>({ start, complete, by }, ask), { isReadLater, followsChanges })
  }

  /** Loads a `SingleAnswer` like `answerOf` does. For values that need requests of their own. */
  withPage<Read extends SingleAnswer<any, any, Manner>>(
    answer: Read,
    { isReadLater, followsChanges }: Pick<AskOptions, 'isReadLater' | 'followsChanges'> = {},
  ): Read {
    if (!isReadLater) this.onceOpen(() => void answer.read())
    if (followsChanges) this.untilClosed(LateChange.on(() => answer.wasAsked && void answer.read(quietly)))
    // A request that was sent offline may not have failed yet.
    const retryFailed = async () => (await answer.hasCome()) || (await answer.read(quietly))
    this.untilClosed(app.onOnline((isOnline) => isOnline && void retryFailed()))
    return answer
  }

  /** A list that is loaded page by page, beginning when it first appears. */
  pagesOf<Answer>(kind: Kind<Answer>, path: string, { size = 10, ...options }: ListOptions<Answer> & { size?: number } = {}) {
    const { by = () => ({}), rows, isReadLater } = options
    const read = byFilter(by, (filter, page) => this.readList(kind, path, { ...filter, ...page }, options))
    return this.listWithPage(new PagedList<RowOf<Answer>, Answer>(size, read, { rows, isReadLater }))
  }
  /** Like `pagesOf`, for a list that comes in one response. */
  allOf<Answer>(kind: Kind<Answer>, path: string, options: ListOptions<Answer> = {}) {
    const { by = () => undefined, rows, isReadLater } = options
    const read = byFilter(by, (filter) => this.readList(kind, path, filter, options))
    const all = { rows, isReadLater, hasMore: () => false }
    return this.listWithPage(new PagedList<RowOf<Answer>, Answer>(Number.POSITIVE_INFINITY, read, all))
  }

  /** Refreshes a list on `LateChange`, until the page closes. `pagesOf` and `allOf` include this. */
  listWithPage<List extends PagedList<any, any>>(list: List): List {
    this.untilClosed(LateChange.on(() => list.wasAsked && list.isShown() && void list.refreshInPlace()))
    return list
  }

  private readList<Answer>(kind: Kind<Answer>, path: string, params: object | undefined, { method }: ListOptions<Answer>) {
    return this.reading(kind, path, { method, ...quietly })(params)
  }

  private reading<Answer, Question>(kind: Kind<Answer>, path: string, usual: AskOptions) {
    return (params: Question, manner: Manner = {}) => this.request(kind, path, { params, ...usual, ...manner })
  }

  /**
   * Never rejects. A failure is shown as a toast, unless `onFail` is given, or the request only read something for a page that
   * has closed. Never resolves if the page's login has ended.
   */
  private request<T>(
    kind: Kind<T>,
    path: string,
    { method = 'post', params, showLoadAnimation = true, onFail, ...options }: ChangeOptions & Pick<RequestOptions, 'once'>,
  ): Promise<BaseResponse<T>> {
    const { login } = this
    const sent = method === 'get' ? { queryParams: params as Record<string, unknown> } : { params }
    const showFailure = (why: string) => void ((options.once || !this.isClosed) && refuse(why))
    const answer = QLYNetwork.request(kind, path, { ...options, ...sent, method, onFail: onFail ?? showFailure, login, home: true })
    return whileLoggedIn(showLoadAnimation ? this.waitFor(answer) : answer, login)
  }
}
