import { observable } from 'mobx'
import { app } from '../platform/app'
import { any, type Kind } from '../records/mapping'
import { presentLogin } from './account/presentLogin'
import { type Choosing, ChosenAnswer } from './answers/ChosenAnswer'
import { SingleAnswer } from './answers/SingleAnswer'
import type { RowOf } from './lists/answers'
import { byFilter } from './lists/byFilter'
import { PagedList } from './lists/PagedList'
import { hold } from './pages/hold'
import { type Controller, navigator, type Route } from './pages/navigator'
import { refuse, showTextToast, toasts } from './pages/toast'
import { waitFor } from './pages/waitFor'
import { whileSeen } from './pages/whileSeen'
import { BaseResponse } from './requests/BaseResponse'
import { QLYNetwork, type RequestOptions } from './requests/QLYNetwork'

export type PageState = 'LOADING' | 'SUCCESS' | 'EMPTY' | 'ERROR'
type Method = RequestOptions<unknown>['method']

interface PageRequestOptions<T>
  extends Omit<RequestOptions<T>, 'method' | 'queryParams' | 'ossReq' | 'once' | 'meaning' | 'home' | 'login'> {
  /** The loading indicator shows until the answer has come; so it does unless this is false. */
  showLoadAnimation?: boolean
}

/** How a request goes on before the user's eyes: openly when left out, else `inBackground` or `quietly`. */
export type Manner = Pick<PageRequestOptions<unknown>, 'showLoadAnimation' | 'onFail'>
/** For a request behind the user's back, whose failure is still told. */
export const inBackground = { showLoadAnimation: false }
/** For a request that the user sees nothing of, also when it fails: what is shown already stays, or a list says so itself. */
export const quietly = { showLoadAnimation: false, onFail: () => {} }

export interface ChangeOptions<T> extends PageRequestOptions<T> {
  /** "post" when left out. */
  method?: Method
  /** What it is for, where the same request can do and undo: "on" or "off". */
  meaning?: string
  /** Finds out whether it was done, where the answer got lost. */
  hasHappened?: () => Promise<boolean>
}

interface ListOptions<Answer> {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** What else is asked for. What has changed counts from the next first page on. */
  by?: () => object
  /** Where they are not the answer itself, nor under its "records", "rows", "list" or "data". */
  rows?: (answer: Answer) => RowOf<Answer>[] | null
}

interface AskOptions extends Manner {
  /** "post" when left out. */
  method?: 'get' | 'post'
  /** It is read when somebody asks for it, and not with the page. */
  isReadLater?: boolean
}

interface AnswerOptions<Answer, Question> extends AskOptions {
  /** What is asked; null where there is nothing to ask, and so nothing. */
  by?: () => Question | null
  /** What else is to be done with each answer. */
  take?: (answer: Answer) => unknown
}

/** What every page's controller stands on: requests that tell the user how they ended, and a beginning and an end. */
export class BaseController<Args = unknown> implements Controller {
  @observable accessor state: PageState = 'LOADING'
  private isOpen = false
  private readonly openings: (() => void)[] = []
  private readonly endings: (() => void)[] = []
  /** The page belongs to the login that it was opened under. */
  private readonly login = presentLogin()

  constructor(protected readonly route: Route) {}

  /** What the page was opened with. */
  get args() {
    return this.route.args as Args
  }

  /** Something may have been opened over the page, or the page left, while an answer was on its way. */
  get isOnTop() {
    return navigator.routes.at(-1) === this.route
  }

  /** Another page lies over it, not just a dialog. */
  get isCovered() {
    return navigator.topPage !== this.route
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
    for (const opening of this.openings) opening()
  }

  close() {
    for (const ending of this.endings) ending()
    this.onClose()
  }

  /** Reads what the page is there for. Where that fails, it is read again when the network is back. */
  protected readPage(read: () => Promise<unknown>, hasFailed = () => this.state === 'ERROR') {
    void read()
    this.untilClosed(app.onOnline((isOnline) => isOnline && hasFailed() && void read()))
  }

  /** Closes the page, whatever lies over it. */
  leave = () => navigator.close(this.route)
  /** Closes the page, and tells whoever opened it that what it was for is done. */
  complete = () => navigator.close(this.route, true)

  /** The loading indicator shows until this has come. Whoever has left the page does not wait for it. */
  waitFor = <T>(work: Promise<T>, text?: string): Promise<T> => waitFor(work, text, this.route)
  /** What the user has filled in stands still until this has ended. */
  hold = <T>(work: Promise<T>): Promise<T> => hold(this.route, work)
  /** Asks again and again until the answer is true, and rests while nobody looks at the page. */
  whileSeen = (everyMs: number, ask: () => Promise<boolean>) => void whileSeen(this.route, everyMs, ask)

  /** Both read. They are sent once more by themselves when the line fails: what changes something goes by `change` or `submit`. */
  getRequest<T>(kind: Kind<T>, path: string, { params, ...options }: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'get', queryParams: params as Record<string, unknown> })
  }
  postRequest<T>(kind: Kind<T>, path: string, options: PageRequestOptions<T> = {}) {
    return this.request(kind, path, { ...options, method: 'post' })
  }
  putRequest<T>(kind: Kind<T>, path: string, options: ChangeOptions<T> = {}) {
    return this.change(kind, path, { ...options, method: 'put' })
  }
  delRequest<T>(kind: Kind<T>, path: string, options: ChangeOptions<T> = {}) {
    return this.change(kind, path, { ...options, method: 'delete' })
  }

  /** Has the back end change something. It goes out once, under an id; where its answer is lost, `hasHappened` decides. */
  async change<T>(kind: Kind<T>, path: string, { method = 'post', hasHappened, ...options }: ChangeOptions<T> = {}) {
    const { params, ...rest } = options
    const sent = method === 'get' ? { ...rest, queryParams: params as Record<string, unknown> } : options
    if (!hasHappened) return this.request(kind, path, { ...sent, method, once: true })
    let tellFailure = () => {}
    const onFail = (text: string, code: number) => {
      tellFailure = () => void (options.onFail ?? refuse)(text, code)
    }
    const response = await this.request(kind, path, { ...sent, method, once: true, onFail })
    if (response.succeeded) return response
    if (response.isLost && (await hasHappened())) return new BaseResponse<T>({ code: 200 })
    tellFailure()
    return response
  }

  /** The same, and tells the user when it is done, in the back end's words or these. Answers whether it is. */
  async submit(path: string, options: ChangeOptions<unknown> = {}, doneText?: string): Promise<boolean> {
    const { succeeded, msg } = await this.change(any, path, options)
    if (!succeeded) return false
    toasts.withdrawComplaints()
    showTextToast(doneText ?? (msg || '操作成功'))
    return true
  }

  /** One answer. It is read with the page, and once more when the line is back after it has failed. */
  answerOf<Answer, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { by, take, isReadLater, ...options }: AnswerOptions<Answer, Question> = {},
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new SingleAnswer<Answer, Question, Manner>({ by, ask, take }), isReadLater)
  }
  /** One answer to what the user chooses. */
  chosenAnswerOf<Answer, Choice, Question extends object>(
    kind: Kind<Answer>,
    path: string,
    { start, complete, by, isReadLater, ...options }: AskOptions & Choosing<Choice, Question, Manner>,
  ) {
    const ask = this.reading<Answer, Question>(kind, path, options)
    return this.withPage(new ChosenAnswer<Answer, Choice, Question, Manner>({ start, complete, by }, ask), isReadLater)
  }

  /** The same for one that is asked for in a way of its own. */
  withPage<Read extends SingleAnswer<any, any, Manner>>(answer: Read, isReadLater = false): Read {
    if (!isReadLater) this.openings.push(() => void answer.read())
    // What was under way without a line may still be about to fail.
    const readWhatFailed = async () => (await answer.settled()) || (await answer.read(quietly))
    this.untilClosed(app.onOnline((isOnline) => isOnline && void readWhatFailed()))
    return answer
  }

  /** A list that comes page by page. */
  pagesOf<Answer>(kind: Kind<Answer>, path: string, { size = 10, ...options }: ListOptions<Answer> & { size?: number } = {}) {
    const { by = () => ({}), rows } = options
    const read = byFilter(by, (filter, page) => this.readList(kind, path, { ...filter, ...page }, options))
    return new PagedList<RowOf<Answer>, Answer>(size, read, { rows })
  }
  /** A list that comes at once. */
  allOf<Answer>(kind: Kind<Answer>, path: string, options: ListOptions<Answer> = {}) {
    const { by, rows } = options
    const read = () => this.readList(kind, path, by?.(), options)
    return new PagedList<RowOf<Answer>, Answer>(Number.POSITIVE_INFINITY, read, { rows, hasMore: () => false })
  }

  private readList<Answer>(kind: Kind<Answer>, path: string, params: object | undefined, { method }: ListOptions<Answer>) {
    return this.reading(kind, path, { method, ...quietly })(params)
  }

  private reading<Answer, Question>(kind: Kind<Answer>, path: string, { method = 'post', ...usual }: AskOptions) {
    return (params: Question, manner: Manner = {}): Promise<BaseResponse<Answer>> => {
      const options = { params, ...usual, ...manner }
      return method === 'get' ? this.getRequest(kind, path, options) : this.postRequest(kind, path, options)
    }
  }

  /**
   * Never rejects. A failure is a toast, unless `onFail` takes it. Whoever waits for an answer goes no further once the login of
   * the page has ended.
   */
  private async request<T>(
    kind: Kind<T>,
    path: string,
    { showLoadAnimation = true, ...options }: PageRequestOptions<T> & RequestOptions<T>,
  ) {
    const { login } = this
    const answer: Promise<BaseResponse<T>> = QLYNetwork.request(kind, path, {
      home: true,
      login,
      ...options,
      onSuccess: (response, data) => {
        this.changeState(data === null ? 'EMPTY' : 'SUCCESS')
        options.onSuccess?.(response, data)
      },
      onFail: (text, code) => {
        this.changeState('ERROR')
        if (options.onFail) options.onFail(text, code)
        else refuse(text)
      },
    })
    const response = await (showLoadAnimation ? this.waitFor(answer) : answer)
    return login.aborted ? new Promise<never>(() => {}) : response
  }

  /** What has once been shown stays, whatever a later request ends in. */
  private changeState(state: PageState) {
    if (this.state !== 'SUCCESS') this.state = state
  }
}
