import { observable, observableShallow } from 'mobx'
import { wait } from '../../platform/wait'
import type { BaseResponse } from '../requests/BaseResponse'
import { hasNextPage, rowsIn, totalIn } from './listResponse'

export interface PageQuery {
  pageNum: number
  pageSize: number
}

export interface PagedListOptions<T, Data> {
  /** Returns further request parameters, such as a filter. Changes apply from the next reload on. */
  getParams?: () => object
  /** Returns the rows of a response. Needed only if it is no array and has no "records", "rows", "list" or "data". */
  getRows?: (data: Data) => readonly T[] | null
  /** Whether there are more pages. By default, `hasNext`, the total or a full page decides. `loaded` counts the rows up to this page. */
  hasMore?: (data: Data, loaded: number) => boolean
  /** Loads only on `reload()`, not when the list first appears. For searches, or lists that depend on a choice. */
  isManual?: boolean
}

/** Number of pages requested in parallel. More would delay the user's other requests. */
const maxParallelPages = 4

/**
 * How many times the pages are read at most, if other users keep changing the list meanwhile. After that, the rows are shown even
 * if some are missing.
 */
const maxAttempts = 3

/** Longest time a swipe between tabs takes. */
const maxSwipeMs = 2000

/** Longest time that loading the next page waits for a refresh, whose requests may be stuck. */
const maxRefreshWaitMs = 2000

const idOf = (row: unknown) => (row as { id?: unknown } | undefined)?.id ?? row

const findFailed = (responses: BaseResponse<any>[]) => responses.find(({ succeeded }) => !succeeded)

/** Whether the list changed while its pages were read, so that rows may be missing or repeated. */
function areInconsistent(responses: BaseResponse<any>[], rows: unknown[]): boolean {
  const [total, ...otherTotals] = new Set(responses.map(({ result }) => totalIn(result)))
  return otherTotals.length > 0 || (total === null && responses.length > 1 && new Set(rows.map(idOf)).size < rows.length)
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
  private pageCount = 0
  /** How many of the loaded pages have to be read again with the next page. */
  private overlap = 0
  /** The result of `getParams` for the shown rows. Only a successful reload updates it, so that all pages have the same filter. */
  private params: object | undefined
  private reloadId = 0
  /** Increases when pages were read, and when rows may have changed on the back end. Responses to earlier requests are stale. */
  private changeCount = 0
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
  get isLoadingBySwipe() {
    return this.wasRequested && performance.now() - this.swipeStartedAt < maxSwipeMs
  }

  /** Resolves to false on failure. If another reload starts meanwhile, resolves with its result. */
  reload = async (): Promise<boolean> => {
    this.reloadId++
    this.pageCount = 0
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
    // After a failed reload, the shown rows may belong to an earlier filter, so the next page would not fit.
    if (this.status === 'reloadFailed') return void (await this.reload())
    if (!this.hasMore || this.status === 'reloading' || this.status === 'loadingMore') return
    await this.load('loadingMore')
  }

  /** Reads all loaded pages again and replaces the rows in one step, so that the scroll position is kept. */
  refreshInPlace = async () => {
    if (!this.isLoaded || this.status === 'reloading' || this.status === 'reloadFailed') return this.reload()
    this.changeCount++
    this.overlap = Infinity
    this.refreshing ??= this.readPages(false)
    await this.refreshing
    this.refreshing = null
  }

  /**
   * Reads one row again after a change to it. The row keeps its position in `rows`. Resolves to the new row, to the old one if
   * reading fails, or to undefined if the row is gone or not in `rows`. To find out whether a row is gone, use `reloadRow`.
   */
  refreshRow = async (id: unknown): Promise<T | undefined> => {
    const hasId = (row: T) => idOf(row) === id
    const index = this.rows.findIndex(hasId)
    const oldRow = this.rows[index]
    if (!oldRow) return
    const { params, total } = this // the current values, which a reload with another filter may replace
    this.changeCount++
    const rowPage = Math.floor(index / this.pageSize) + 1
    let responses = await this.requestPages([rowPage], params)
    const findRow = () => responses.flatMap(({ result }) => this.rowsOf(result)).find(hasId)
    if (!findFailed(responses) && !findRow()) {
      const { result } = responses[0]!
      const lastPage = this.hasMoreAfter(result, rowPage) ? Infinity : rowPage
      const addedCount = Math.max(0, (totalIn(result) ?? 0) - (total ?? 0)) // new rows are usually at the top, and push this one down
      const likelyPage = Math.floor((index + addedCount) / this.pageSize) + 1
      const possiblePages = [1, likelyPage - 1, likelyPage, likelyPage + 1]
      const otherPages = new Set(possiblePages.filter((page) => page > 0 && page <= lastPage && page !== rowPage))
      responses = await this.requestPages([...otherPages], params)
    }
    if (findFailed(responses)) {
      this.overlap = Infinity
      return oldRow
    }
    const shownRow = this.rows.find(hasId)
    // Another response has replaced the row meanwhile, and may be newer than this one.
    if (shownRow && shownRow !== oldRow) return this.refreshRow(id)
    const newRow = findRow()
    if (newRow) {
      this.rows = this.rows.map((row) => (hasId(row) ? newRow : row))
      return newRow
    }
    if (!shownRow) return
    this.rows = this.rows.filter((row) => !hasId(row))
    this.total &&= this.total - 1
    // If the last page was read after the row had been removed, the row before that page is missing. Only a total would show
    // this, so without a total, `loadMore` has to read all pages again.
    this.overlap = this.total === null ? Infinity : Math.max(this.overlap, 1)
    if (!this.hasMore && this.total === null) await this.refreshInPlace()
  }

  /** Reads the first page again and adds new rows at the top. Resolves to the new rows, or to [] if reading fails. */
  refreshTop = async (): Promise<T[]> => {
    const { reloadId, changeCount } = this
    const [response] = await this.requestPages([1])
    if (reloadId !== this.reloadId || !response!.succeeded) return []
    if (changeCount !== this.changeCount) return this.refreshTop()
    const topRows = this.rowsOf(response!.result)
    const knownIds = new Set(this.rows.map(idOf))
    // Rows after the last known row are not new. They have moved up from the next page.
    const lastKnownIndex = topRows.findLastIndex((row) => knownIds.has(idOf(row)))
    const newRows = topRows.slice(0, lastKnownIndex < 0 ? undefined : lastKnownIndex).filter((row) => !knownIds.has(idOf(row)))
    const topRowsById = new Map(topRows.map((row) => [idOf(row), row]))
    this.rows = [...newRows, ...this.rows.map((row) => topRowsById.get(idOf(row)) ?? row)]
    return this.isLoaded ? newRows : []
  }

  /** Empties the list and ignores responses that are still in flight. */
  clear() {
    this.reloadId++
    this.endReloading()
    this.rows = []
    this.hasMore = false
    this.isLoaded = false
    this.total = null
    this.status = 'idle'
  }

  private async load(status: 'reloading' | 'loadingMore'): Promise<void> {
    this.status = status
    const { reloadId } = this
    // Waits for a refresh in progress. Afterwards, only the next page has to be read, otherwise all pages.
    if (this.refreshing) await Promise.race([this.refreshing, wait(maxRefreshWaitMs)])
    const response = reloadId === this.reloadId && (await this.readPages(true))
    if (!response || reloadId !== this.reloadId) return
    this.failure = response.msg
    this.isLoaded ||= response.succeeded
    this.status = response.succeeded ? 'idle' : status === 'loadingMore' ? 'loadMoreFailed' : 'reloadFailed'
  }

  /**
   * Reads the next page, and the last `overlap` pages again. Without `withNextPage`, only reads all loaded pages again. If other
   * users change the list meanwhile, starts over with all pages, but makes at most `maxAttempts` attempts. Returns the failed
   * response or, if none has failed, the last one. Returns undefined if the list was reloaded or cleared meanwhile.
   */
  private async readPages(
    withNextPage: boolean,
    overlap = withNextPage ? this.overlap : Infinity,
    attempt = 1,
  ): Promise<BaseResponse<Data> | undefined> {
    const { reloadId, changeCount } = this
    const lastPage = this.pageCount + Number(withNextPage)
    const firstPage = Math.max(1, lastPage - overlap)
    const pageNums = Array.from({ length: lastPage - firstPage + 1 }, (_, index) => firstPage + index)
    const params = this.status === 'reloading' ? this.options.getParams?.() : this.params
    const responses = await this.requestPages(pageNums, params)
    if (reloadId !== this.reloadId) return
    if (changeCount !== this.changeCount || overlap < this.overlap) return this.readPages(withNextPage)
    const response = findFailed(responses) ?? responses.at(-1)!
    if (!response.succeeded) return response
    const rows = responses.flatMap(({ result }) => this.rowsOf(result))
    const total = totalIn(response.result)
    const startIndex = this.startIndexOf(firstPage, rows, total)
    if ((startIndex === null || areInconsistent(responses, rows)) && attempt < maxAttempts)
      return this.readPages(withNextPage, Infinity, attempt + 1)
    this.params = params
    this.rows = [...this.rows.slice(0, startIndex ?? 0), ...rows]
    this.pageCount = lastPage
    this.overlap = 0
    this.changeCount++
    this.total = total
    this.hasMore = this.hasMoreAfter(response.result, lastPage)
    return response
  }

  /** Returns the index in `rows` where this page begins, or null if a row may be missing before it. */
  private startIndexOf(page: number, [row]: T[], total: number | null): number | null {
    if (page === 1) return 0
    if (page > this.pageCount) return total !== null && total < (this.total ?? 0) ? null : this.rows.length
    const index = (page - 1) * this.pageSize
    return index < this.rows.length && total === this.total && idOf(row) === idOf(this.rows[index]) ? index : null
  }

  /** Stops early if a page fails, or if the responses have become stale. `this.params` is undefined until a reload succeeds. */
  private async requestPages(pages: number[], params = this.params ?? this.options.getParams?.()): Promise<BaseResponse<Data>[]> {
    const { reloadId, changeCount } = this
    const responses: BaseResponse<Data>[] = []
    while (responses.length < pages.length && !findFailed(responses) && reloadId === this.reloadId && changeCount === this.changeCount) {
      const nextPages = pages.slice(responses.length, responses.length + maxParallelPages)
      responses.push(...(await Promise.all(nextPages.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize }, params)))))
    }
    return responses
  }

  /** A response without data means that there are no rows. */
  private rowsOf(data: Data | null): T[] {
    if (data === null) return []
    return [...(this.options.getRows ? (this.options.getRows(data) ?? []) : (rowsIn(data) as T[]))]
  }

  private hasMoreAfter(data: Data | null, page: number): boolean {
    if (data === null) return false
    const onPage = rowsIn(data).length || this.rowsOf(data).length
    const loaded = (page - 1) * this.pageSize + onPage
    return this.options.hasMore?.(data, loaded) ?? hasNextPage(data, { onPage, loaded, pageSize: this.pageSize })
  }
}
