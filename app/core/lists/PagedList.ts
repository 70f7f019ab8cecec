import { observable, observableShallow } from 'mobx'
import { wait } from '../../platform/wait'
import type { BaseResponse } from '../requests/BaseResponse'
import { isMoreAfter, rowsIn, totalIn } from './listResponse'

export interface PageQuery {
  pageNum: number
  pageSize: number
}

export interface PagedListOptions<T, Data> {
  /** Returns further request parameters, such as a filter. Changes apply from the next reload on. */
  getParams?: () => object
  /** Returns the rows of a response. Needed only if it is no array and has no "records", "rows", "list" or "data". */
  rows?: (answer: Data) => readonly T[] | null
  /** Whether there are more pages. By default, `hasNext`, the total or a full page decides. `loaded` counts the rows up to this page. */
  hasMore?: (answer: Data, loaded: number) => boolean
  /** Loads only on `reload()`, not when the list first appears. For searches, or lists that depend on a choice. */
  isManual?: boolean
}

/** Number of pages requested in parallel. More would delay the user's other requests. */
const pagesAtOnce = 4

/**
 * How many times the pages are read at most, while other users keep changing the list. Then they are shown even if rows are
 * missing.
 */
const maxAttempts = 3

/** Longest time a swipe between tabs takes. */
const swipeMs = 2000

/** Longest time that loading the next page waits for a refresh, whose requests may be stuck. */
const maxRefreshWaitMs = 2000

const idOf = (row: unknown) => (row as { id?: unknown } | undefined)?.id ?? row

const failedOf = (answers: BaseResponse<any>[]) => answers.find(({ succeeded }) => !succeeded)

/** Whether the list changed while its pages were read, so that rows may be missing or repeated. */
function areInconsistent(answers: BaseResponse<any>[], rows: unknown[]): boolean {
  const [total, ...others] = new Set(answers.map(({ result }) => totalIn(result)))
  return others.length > 0 || (total === null && answers.length > 1 && new Set(rows.map(idOf)).size < rows.length)
}

/**
 * A list that is loaded page by page. When a row is removed, all later rows move up, and the next page would skip one. So
 * `loadMore` also reads the last `overlap` pages again. New rows at the top push others to the next page, which then repeats
 * them: `removeDuplicates` removes the duplicates when drawing.
 */
export class PagedList<T, Data = T[]> {
  @observableShallow accessor rows: T[] = []
  @observable accessor hasMore = false
  @observable accessor status: 'idle' | 'reloading' | 'loadingMore' | 'reloadFailed' | 'loadMoreFailed' = 'idle'
  /** Why loading failed, as text for the user. Valid only while `status` is a failure. */
  @observable accessor failure: string | null = null
  /** True once a first page was loaded. Empty `rows` then mean that there are none. */
  @observable accessor isLoaded = false
  /** Number of rows on all pages, or null if the back end does not report it. */
  @observable accessor total: number | null = null
  /** Number of loaded pages. */
  private pages = 0
  /** How many of the loaded pages have to be read again with the next page. */
  private overlap = 0
  /** The result of `getParams` for the shown rows. Only a successful reload updates it, so that all pages have the same filter. */
  private params: object | undefined
  private run = 0
  /** Increases whenever the rows change or may have changed. Responses to earlier requests are stale. */
  private changes = 0
  /** The refresh in progress, shared by all callers of `refreshInPlace`. */
  private refreshing: Promise<unknown> | null = null
  private reloading: PromiseWithResolvers<void> | null = null
  private swipeStartedAt = Number.NEGATIVE_INFINITY
  /** False for the list of a hidden tab, which is refreshed when its tab is selected. */
  isShown = () => true

  constructor(
    private readonly pageSize: number,
    private readonly read: (page: PageQuery, params: any) => Promise<BaseResponse<Data>>,
    private readonly options: PagedListOptions<T, Data> = {},
  ) {}

  /** True once loading has started, even if it failed. */
  get wasRequested() {
    return this.isLoaded || this.status !== 'idle'
  }

  /** Called when the list becomes visible. Loads it the first time. */
  autoLoad = () => {
    if (this.wasRequested || this.options.isManual) return
    if (!this.isShown()) this.swipeStartedAt = performance.now()
    void this.reload()
  }

  /** True if a swipe to this tab has just triggered the first load. */
  get isReadBySwipe() {
    return this.wasRequested && performance.now() - this.swipeStartedAt < swipeMs
  }

  /** Resolves to false on failure. If another reload starts meanwhile, resolves with its result. */
  reload = async (): Promise<boolean> => {
    this.run++
    this.pages = 0
    this.refreshing = null
    this.reloading ??= Promise.withResolvers()
    void this.load('reloading').then(() => this.status === 'reloading' || this.endReloading())
    return this.waitForReload()
  }

  /** Waits for a reload in progress. Resolves to false if the last one failed. */
  waitForReload = async (): Promise<boolean> => {
    await this.reloading?.promise
    return this.status !== 'reloadFailed'
  }

  private endReloading() {
    this.reloading?.resolve()
    this.reloading = null
  }

  loadMore = async () => {
    if (this.status === 'reloadFailed') return void (await this.reload()) // the shown rows may belong to an earlier filter
    if (!this.hasMore || this.status === 'reloading' || this.status === 'loadingMore') return
    await this.load('loadingMore')
  }

  /** Reads all loaded pages again and replaces the rows in one step, so that the scroll position is kept. */
  refreshInPlace = async () => {
    if (!this.isLoaded || this.status === 'reloading' || this.status === 'reloadFailed') return this.reload()
    this.changes++
    this.overlap = Infinity
    this.refreshing ??= this.readPages(false)
    await this.refreshing
    this.refreshing = null
  }

  /**
   * Reads one row again after a change to it: first its own page, then the pages it may have moved to. In `rows` it keeps its
   * position. Resolves to the new row, to the old one if reading fails, or to undefined if the row is gone.
   */
  refreshRow = async (id: unknown): Promise<T | undefined> => {
    const hasId = (row: T) => idOf(row) === id
    const index = this.rows.findIndex(hasId)
    const before = this.rows[index]
    if (!before) return
    const { run } = this
    this.changes++
    const ownPage = Math.floor(index / this.pageSize) + 1
    let answers = await this.ask([ownPage])
    const find = () => answers.flatMap(({ result }) => this.rowsOf(result)).find(hasId)
    if (!failedOf(answers) && !find()) {
      const next = this.isMoreAfter(answers[0]!.result, ownPage) ? ownPage + 1 : ownPage
      const otherPages = new Set([1, ownPage - 1, next].filter((page) => page > 0 && page !== ownPage))
      answers = await this.ask([...otherPages])
    }
    if (run !== this.run) return before
    if (failedOf(answers)) {
      this.overlap = Infinity
      return before
    }
    if (this.rows.find(hasId) !== before) return this.refreshRow(id) // a response that may be newer has replaced the row
    const now = find()
    if (now) {
      this.rows = this.rows.map((row) => (hasId(row) ? now : row))
      return now
    }
    this.rows = this.rows.filter((row) => !hasId(row))
    this.total &&= this.total - 1
    // Without a total, the last page may have been read after the removal and lack a row, so `loadMore` has to read all pages again.
    this.overlap = this.total === null ? Infinity : Math.max(this.overlap, 1)
    if (!this.hasMore && this.total === null) await this.refreshInPlace()
  }

  /** Reads the first page again and adds new rows at the top. Resolves to the new rows, or to [] if reading fails. */
  refreshTop = async (): Promise<T[]> => {
    const { run, changes } = this
    const [answer] = await this.ask([1])
    if (run !== this.run || !answer!.succeeded) return []
    if (changes !== this.changes) return this.refreshTop()
    const found = this.rowsOf(answer!.result)
    const known = new Set(this.rows.map(idOf))
    const lastKnown = found.findLastIndex((row) => known.has(idOf(row))) // later rows are not new, they moved up
    const fresh = found.slice(0, lastKnown < 0 ? undefined : lastKnown).filter((row) => !known.has(idOf(row)))
    const present = new Map(found.map((row) => [idOf(row), row]))
    this.rows = [...fresh, ...this.rows.map((row) => present.get(idOf(row)) ?? row)]
    return this.isLoaded ? fresh : []
  }

  /** Empties the list and ignores responses that are still in flight. */
  clear() {
    this.run++
    this.endReloading()
    this.rows = []
    this.hasMore = false
    this.isLoaded = false
    this.total = null
    this.status = 'idle'
  }

  private async load(status: 'reloading' | 'loadingMore'): Promise<void> {
    this.status = status
    const { run } = this
    if (this.refreshing) await Promise.race([this.refreshing, wait(maxRefreshWaitMs)]) // after a refresh, only the next page has to be read
    const answer = run === this.run && (await this.readPages(true))
    if (!answer || run !== this.run) return
    this.failure = answer.msg
    this.isLoaded ||= answer.succeeded
    this.status = answer.succeeded ? 'idle' : status === 'loadingMore' ? 'loadMoreFailed' : 'reloadFailed'
  }

  /**
   * Reads the next page, or all loaded pages again. If the pages don't fit together, reads all of them again, at most
   * `maxAttempts` times in total. Returns the failed response or, without a failure, the last one. Returns undefined if the list
   * was reloaded or cleared meanwhile.
   */
  private async readPages(
    isMore: boolean,
    overlap = isMore ? this.overlap : Infinity,
    attempt = 1,
  ): Promise<BaseResponse<Data> | undefined> {
    const { run, changes } = this
    const last = this.pages + Number(isMore)
    const first = Math.max(1, last - overlap)
    const pages = Array.from({ length: last - first + 1 }, (_, index) => first + index)
    const params = this.status === 'reloading' ? this.options.getParams?.() : this.params
    const answers = await this.ask(pages, params)
    if (run !== this.run) return
    if (changes !== this.changes || overlap < this.overlap) return this.readPages(isMore)
    const answer = failedOf(answers) ?? answers.at(-1)!
    if (!answer.succeeded) return answer
    const rows = answers.flatMap(({ result }) => this.rowsOf(result))
    const total = totalIn(answer.result)
    const start = this.startIndexOf(first, rows, total)
    if ((start === null || areInconsistent(answers, rows)) && attempt < maxAttempts) return this.readPages(isMore, Infinity, attempt + 1)
    this.params = params
    this.rows = [...this.rows.slice(0, start ?? 0), ...rows]
    this.pages = last
    this.overlap = 0
    this.changes++
    this.total = total
    this.hasMore = this.isMoreAfter(answer.result, last)
    return answer
  }

  /** Returns the index in `rows` where this page begins, or null if a row may be missing before it. */
  private startIndexOf(page: number, [row]: T[], total: number | null): number | null {
    if (page === 1) return 0
    if (page > this.pages) return total !== null && total < (this.total ?? 0) ? null : this.rows.length
    const index = (page - 1) * this.pageSize
    return index < this.rows.length && total === this.total && idOf(row) === idOf(this.rows[index]) ? index : null
  }

  /** Stops early if a page fails, or if the responses have become stale. `this.params` is undefined until a reload succeeds. */
  private async ask(pages: number[], params = this.params ?? this.options.getParams?.()): Promise<BaseResponse<Data>[]> {
    const { run, changes } = this
    const answers: BaseResponse<Data>[] = []
    while (answers.length < pages.length && !failedOf(answers) && run === this.run && changes === this.changes) {
      const next = pages.slice(answers.length, answers.length + pagesAtOnce)
      answers.push(...(await Promise.all(next.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize }, params)))))
    }
    return answers
  }

  /** A response without data means that there are no rows. */
  private rowsOf(answer: Data | null): T[] {
    if (answer === null) return []
    return [...(this.options.rows ? (this.options.rows(answer) ?? []) : (rowsIn(answer) as T[]))]
  }

  private isMoreAfter(answer: Data | null, page: number): boolean {
    if (answer === null) return false
    const onPage = rowsIn(answer).length || this.rowsOf(answer).length
    const loaded = (page - 1) * this.pageSize + onPage
    return this.options.hasMore?.(answer, loaded) ?? isMoreAfter(answer, { onPage, loaded, pageSize: this.pageSize })
  }
}
