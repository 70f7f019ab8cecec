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
  /** The loading indicator shows until the answer has come; so it does unless this is false. */
  showLoadAnimation?: boolean
}

/** How a request goes on before the user's eyes: openly when left out, else `inBackground` or `quietly`. */
export type Manner = Pick<PageRequestOptions, 'showLoadAnimation' | 'onFail'>
/** For a request behind the user's back, whose failure is still told. */
export const inBackground = { showLoadAnimation: false }
/** For a request that the user sees nothing of, also when it fails: what is shown already stays, or a list says so itself. */
export const quietly = { showLoadAnimation: false, onFail: () => {} }

export interface ChangeOptions extends PageRequestOptions, Pick<RequestOptions, 'meaning' | 'about' | 'hasHappened'> {
  /** "post" when left out. */
  method?: RequestOptions['method']
  /** A question that comes first: `asks: () => showSelectDialogNew('确定取消订单吗？')`. Without a yes nothing is sent. */
  asks?: () => Promise<boolean>
}

interface ListOptions<Answer> {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** What else is asked for. What has changed counts from the next first page on. */
  by?: () => object
  /** Where they are not the answer itself, nor under its "records", "rows", "list" or "data". */
  rows?: (answer: Answer) => RowOf<Answer>[] | null
  /** It is read when somebody asks for it, and not by being shown: a search, or what hangs on a choice. */
  isReadLater?: boolean
}

interface AskOptions extends Manner {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** It is read when somebody asks for it, and not with the page. */
  isReadLater?: boolean
  /** It tells how things stand, and is read again when a change ends whose page was left. What the user fills in or chooses by is not. */
  followsChanges?: boolean
}

interface AnswerOptions<Answer, Question> extends AskOptions {
  /** What is asked; null where there is nothing to ask, and so nothing. */
  by?: () => Question | null
  /** What else is to be done with each answer. */
  take?: (answer: Answer) => unknown
}

/** What every page's controller stands on: requests that tell the user how they ended, and what the page shows of their answers. */
export class BaseController<Args = unknown> extends PageController<Args> {
  /** Both read. They are sent once more by themselves when the line fails: what changes something goes by `change` or `submit`. */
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

  /** Has the back end change something. It goes out once, under an id; where its answer is lost, `hasHappened` decides. */
  async change<T>(kind: Kind<T>, path: string, { asks, ...options }: ChangeOptions = {}): Promise<BaseResponse<T>> {
    if (asks && !(await asks())) return new BaseResponse<T>()
    const answer = await this.request(kind, path, { ...options, once: true })
    if (this.isCovered) LateChange.fire()
    return answer
  }

  /** The same, and tells the user when it is done, in the back end's words or these. Answers whether it is. */
  async submit(path: string, options: ChangeOptions = {}, doneText?: string): Promise<boolean> {
    const { succeeded, code, msg } = await this.change(any, path, options)
    const isRefused = !succeeded && code !== null // mostly since somebody else was first
    if (isRefused && !this.isCovered) LateChange.fire()
    if (!succeeded) return false
    toasts.withdrawComplaints()
    showTextToast(doneText ?? (msg || '操作成功'))
    return true
  }

  /** One answer. It is read with the page, and once more when the line is back after it has failed. */
  answerOf<Answer, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { by, take, isReadLater, followsChanges, ...options }: AnswerOptions<Answer, Question> = {},
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new SingleAnswer<Answer, Question, Manner>({ by, ask, take }), { isReadLater, followsChanges })
  }
  /** One answer to what the user chooses. */
  chosenAnswerOf<Answer, Choice, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { start, complete, by, isReadLater, followsChanges, ...options }: AskOptions & Choosing<Choice, Question, Manner>,
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new ChosenAnswer<Answer, Choice, Question, Manner>({ start, complete, by }, ask), { isReadLater, followsChanges })
  }

  /** The same for one that is asked for in a way of its own. */
  withPage<Read extends SingleAnswer<any, any, Manner>>(
    answer: Read,
    { isReadLater, followsChanges }: Pick<AskOptions, 'isReadLater' | 'followsChanges'> = {},
  ): Read {
    if (!isReadLater) this.onceOpen(() => void answer.read())
    if (followsChanges) this.untilClosed(LateChange.on(() => answer.wasAsked && void answer.read(quietly)))
    // What was under way without a line may still be about to fail.
    const readWhatFailed = async () => (await answer.hasCome()) || (await answer.read(quietly))
    this.untilClosed(app.onOnline((isOnline) => isOnline && void readWhatFailed()))
    return answer
  }

  /** A list that comes page by page. It is read when it is first shown. */
  pagesOf<Answer>(kind: Kind<Answer>, path: string, { size = 10, ...options }: ListOptions<Answer> & { size?: number } = {}) {
    const { by = () => ({}), rows, isReadLater } = options
    const read = byFilter(by, (filter, page) => this.readList(kind, path, { ...filter, ...page }, options))
    return this.listWithPage(new PagedList<RowOf<Answer>, Answer>(size, read, { rows, isReadLater }))
  }
  /** The same for one that comes at once. */
  allOf<Answer>(kind: Kind<Answer>, path: string, options: ListOptions<Answer> = {}) {
    const { by = () => undefined, rows, isReadLater } = options
    const read = byFilter(by, (filter) => this.readList(kind, path, filter, options))
    const all = { rows, isReadLater, hasMore: () => false }
    return this.listWithPage(new PagedList<RowOf<Answer>, Answer>(Number.POSITIVE_INFINITY, read, all))
  }

  /** The same for one that is asked for in a way of its own. */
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
   * Never rejects. A failure is a toast, unless `onFail` takes it, or a page that has closed was only to show the answer. Whoever
   * waits for an answer goes no further once the login of the page has ended.
   */
  private request<T>(
    kind: Kind<T>,
    path: string,
    { method = 'post', params, showLoadAnimation = true, onFail, ...options }: ChangeOptions & Pick<RequestOptions, 'once'>,
  ): Promise<BaseResponse<T>> {
    const { login } = this
    const sent = method === 'get' ? { queryParams: params as Record<string, unknown> } : { params }
    const tell = (why: string) => void ((options.once || !this.isClosed) && refuse(why))
    const answer = QLYNetwork.request(kind, path, { ...options, ...sent, method, onFail: onFail ?? tell, login, home: true })
    return whileLoggedIn(showLoadAnimation ? this.waitFor(answer) : answer, login)
  }
}
