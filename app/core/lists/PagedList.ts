import { observable, observableShallow } from 'mobx'
import type { BaseResponse } from '../requests/BaseResponse'
import { isMoreAfter, rowsIn, totalIn } from './answers'

export interface PageQuery {
  pageNum: number
  pageSize: number
}

interface Reading<T, Answer> {
  /** The rows of an answer, where they are not found by themselves. */
  rows?: (answer: Answer) => readonly T[] | null
  /** Whether there is more after this page, where the answer does not say so in one of the usual ways. */
  hasMore?: (answer: Answer, loaded: number) => boolean
  /** It is read when somebody asks for it, and not by being shown. */
  isReadLater?: boolean
}

/** So many are read again side by side, that what else the user asks for need not wait behind those of a long list. */
const pagesAtOnce = 4

/** A swipe to a list takes no longer. */
const swipeMs = 2000

const idOf = (row: unknown) => (row as { id?: unknown }).id

/**
 * A list that is read page by page. Each answer belongs to the request that asked: one that a reload has overtaken is
 * dropped, and a page that failed is asked for again.
 */
export class PagedList<T, Answer = T[]> {
  @observableShallow accessor rows: T[] = []
  @observable accessor hasMore = false
  /** What goes on now, or how it ended. */
  @observable accessor status: 'idle' | 'reloading' | 'loadingMore' | 'reloadFailed' | 'loadMoreFailed' = 'idle'
  /** Why it failed, in the back end's words. */
  @observable accessor failure: string | null = null
  /** The first page has come, so that no rows means that there are none. */
  @observable accessor isLoaded = false
  /** How many rows there are on all pages, where the back end says so. */
  @observable accessor total: number | null = null
  private page = 0
  /** How many rows each page has brought. */
  private pageLengths: number[] = []
  private run = 0
  /** How often a row was looked up after a change. What was asked for before may show it as it was, and others in former places. */
  private changes = 0
  private reloading: PromiseWithResolvers<void> | null = null
  private drawnNearAt = Number.NEGATIVE_INFINITY
  /** Of several in one place only one is: the others are read anew when their turn comes. */
  isShown = () => true

  constructor(
    private readonly pageSize: number,
    /** `isAgain`: the page is shown already, and only looked up again. */
    private readonly read: (page: PageQuery, isAgain?: boolean) => Promise<BaseResponse<Answer>>,
    private readonly reading: Reading<T, Answer> = {},
  ) {}

  /** Somebody has asked for it, so that it has rows, or will have. */
  get wasAsked() {
    return this.isLoaded || this.status !== 'idle'
  }

  /** It comes into sight: what nobody has asked for yet is read now. */
  appear = () => {
    if (this.wasAsked || this.reading.isReadLater) return
    if (!this.isShown()) this.drawnNearAt = performance.now()
    void this.reload()
  }

  /** It was read just now, as a finger began to swipe to it. */
  get isReadBySwipe() {
    return this.wasAsked && performance.now() - this.drawnNearAt < swipeMs
  }

  /** Answers false when it failed. One that is overtaken by the next ends with that. */
  reload = async (): Promise<boolean> => {
    this.run++
    this.reloading ??= Promise.withResolvers()
    void this.load(1, 'reloading').then(() => this.status === 'reloading' || this.endReloading())
    return this.reloaded()
  }

  /** Waits for a reload that is under way. Answers false when it failed. */
  reloaded = async (): Promise<boolean> => {
    await this.reloading?.promise
    return this.status !== 'reloadFailed'
  }

  private endReloading() {
    this.reloading?.resolve()
    this.reloading = null
  }

  loadMore = async () => {
    if (this.status === 'reloadFailed') return void (await this.reload()) // what is shown may be the answer to another question
    if (!this.hasMore || this.status === 'reloading' || this.status === 'loadingMore') return
    await this.load(this.page + 1, 'loadingMore')
  }

  /**
   * Reads all pages that are shown once more, and exchanges the rows at once, so that the user's place stays. A page that
   * fails keeps the rows that it has. Where others were asked for last, those are read.
   */
  refreshInPlace = async () => {
    if (!this.isLoaded || this.status === 'reloading' || this.status === 'reloadFailed') return this.reload()
    this.overtake()
    return this.readAgain()
  }

  private async readAgain(): Promise<void> {
    const { run, changes } = this
    /** Those that have failed are undefined. */
    const answers: (Answer | null | undefined)[] = []
    // The user may go on to further pages meanwhile: they are read again too.
    while (answers.length < this.page) {
      const count = Math.min(pagesAtOnce, this.page - answers.length)
      const pages = Array.from({ length: count }, (_, index) => answers.length + index + 1)
      const responses = await Promise.all(pages.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize }, true)))
      if (run !== this.run) return
      answers.push(...responses.map(({ succeeded, result }) => (succeeded ? result : undefined)))
      if (changes !== this.changes) return this.readAgain()
    }
    const shown = this.rowsByPage()
    const pages = answers.map((answer, index) => (answer === undefined ? (shown[index] ?? []) : this.rowsOf(answer)))
    this.rows = pages.flat()
    this.pageLengths = pages.map(({ length }) => length)
    this.page = pages.length
    const last = answers.at(-1)
    if (last === undefined) return
    this.hasMore = this.isMoreAfter(last, this.rows.length)
    this.total = totalIn(last)
  }

  /**
   * Looks up one row after something was done to it. It may have moved on by a page, or to the top; shown it stays where it
   * is. When it has left the list, the next one comes in at the end. Answers how it stands now; undefined when it is gone.
   */
  refreshRow = async (id: unknown): Promise<T | undefined> => {
    this.changes++
    await this.lookUpRow(id)
    return this.rows.find((row) => idOf(row) === id)
  }

  private async lookUpRow(id: unknown) {
    const isIt = (row: T) => idOf(row) === id
    const own = this.rowsByPage().findIndex((rows) => rows.some(isIt)) + 1
    if (own === 0) return
    const found = new Map<number, T[]>()
    const { changes, page } = this
    for (const pageNum of new Set([own, own + 1, 1])) {
      if (pageNum > this.page && !this.hasMore) continue // as the page before has just said
      const rows = await this.lookUp(pageNum)
      if (!rows || rows.some(isIt)) return
      found.set(pageNum, rows)
    }
    this.rows = this.rows.filter((row) => !isIt(row))
    const last = found.get(page) ?? (await this.lookUp(page)) ?? []
    const next = this.rowsAtEnd(last, found.get(1)!)
    if (!next || page !== this.page || changes !== this.changes) return this.readAgain()
    this.rows = [...this.rows, ...next]
  }

  /**
   * What has come in at the end, by the first and last page as they are now. Null where a row is missing further up: a page that
   * came before it was known that another row has left lacks the one that had moved up from it. What is new on top has moved all
   * others on, and does not stand here yet.
   */
  private rowsAtEnd(last: T[], first: T[]): T[] | null {
    const placeOf = (row: T) => this.rows.findIndex((one) => idOf(one) === idOf(row))
    const newOnTop = first.findIndex((row) => placeOf(row) >= 0)
    const rowsBefore = this.pageLengths.slice(0, -1).reduce((sum, length) => sum + length, -Math.max(0, newOnTop))
    const present = last.slice(Math.max(0, -rowsBefore)) // where it is the first page, too
    const start = present[0] ? placeOf(present[0]) : this.rows.length
    return start === Math.max(0, rowsBefore) ? this.unknownOf(present) : null
  }

  /** Puts what is new at the top there, and leaves the rest as it is. Answers what is new, as far as that can be said. */
  refreshTop = async (): Promise<T[]> => {
    const found = (await this.lookUp(1)) ?? []
    const unknown = this.unknownOf(found)
    const lastKnown = found.findLastIndex((row) => !unknown.includes(row))
    const fresh = lastKnown < 0 ? unknown : unknown.filter((row) => found.indexOf(row) < lastKnown) // those behind have moved up
    this.rows = [...fresh, ...this.rows]
    return this.isLoaded ? fresh : []
  }

  /** Reads one page again, and gives the rows that are shown their present state. Null when it failed. */
  private async lookUp(pageNum: number): Promise<T[] | null> {
    const { run, changes } = this
    const { succeeded, result } = await this.read({ pageNum, pageSize: this.pageSize }, true)
    if (run !== this.run || !succeeded) return null
    if (changes !== this.changes) return this.lookUp(pageNum)
    const found = this.rowsOf(result)
    this.total = totalIn(result)
    const present = new Map(found.map((row) => [idOf(row), row]))
    this.rows = this.rows.map((row) => present.get(idOf(row)) ?? row)
    if (pageNum === this.page) this.hasMore = this.isMoreAfter(result, (pageNum - 1) * this.pageSize + found.length)
    return found
  }

  private unknownOf(rows: T[]) {
    const known = new Set(this.rows.map(idOf))
    return rows.filter((row) => !known.has(idOf(row)))
  }

  /** The last page holds what has come in or gone since, too. */
  private rowsByPage(): T[][] {
    let start = 0
    return this.pageLengths.map((length, index) => {
      const end = index === this.pageLengths.length - 1 ? undefined : start + length
      const rows = this.rows.slice(start, end)
      start += length
      return rows
    })
  }

  /** Empties the list, say for another tab; an answer still on its way is dropped. */
  clear() {
    this.run++
    this.endReloading()
    this.page = 0
    this.pageLengths = []
    this.rows = []
    this.hasMore = false
    this.isLoaded = false
    this.total = null
    this.status = 'idle'
  }

  /** Drops a further page that is on its way; it can be asked for again. */
  private overtake() {
    if (this.status === 'loadingMore') this.status = 'idle'
    this.run++
  }

  private async load(page: number, status: 'reloading' | 'loadingMore'): Promise<void> {
    const { run, changes } = this
    this.status = status
    const response = await this.read({ pageNum: page, pageSize: this.pageSize })
    if (run !== this.run) return
    if (response.succeeded && changes !== this.changes) return this.load(page, status)
    if (!response.succeeded) {
      this.failure = response.msg
      this.status = status === 'reloading' ? 'reloadFailed' : 'loadMoreFailed'
      return
    }
    this.status = 'idle'
    this.isLoaded = true
    const answer = response.result
    const rows = this.rowsOf(answer)
    this.rows = page === 1 ? rows : [...this.rows, ...rows]
    this.pageLengths = [...this.pageLengths.slice(0, page - 1), rows.length]
    this.hasMore = this.isMoreAfter(answer, this.rows.length)
    this.total = totalIn(answer)
    this.page = page
  }

  /** An answer without data found nothing. */
  private rowsOf(answer: Answer | null): T[] {
    if (answer === null) return []
    return [...(this.reading.rows ? (this.reading.rows(answer) ?? []) : (rowsIn(answer) as T[]))]
  }

  private isMoreAfter(answer: Answer | null, loaded: number): boolean {
    if (answer === null) return false
    if (this.reading.hasMore) return this.reading.hasMore(answer, loaded)
    const onPage = Math.max(rowsIn(answer).length, this.rowsOf(answer).length)
    return isMoreAfter(answer, { onPage, loaded, pageSize: this.pageSize })
  }
}
