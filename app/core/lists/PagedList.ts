import { observable, observableShallow } from 'mobx'
import { wait } from '../../platform/wait'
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

/** So many pages are read at once. With more, whatever else the user asks for would wait behind them. */
const pagesAtOnce = 4

/** A list that others keep changing is read so often at most, and then taken as it is. */
const mostTries = 3

/** A swipe to a list takes no longer. */
const swipeMs = 2000

/** The next page waits no longer for those that are read once more: the line may have swallowed them. */
const patienceMs = 2000

const idOf = (row: unknown) => (row as { id?: unknown } | undefined)?.id ?? row

const failedOf = (answers: BaseResponse<any>[]) => answers.find(({ succeeded }) => !succeeded)

/** Whether the list has changed while its pages were read: a row may then be on none of them, and another one on two. */
function areTorn(answers: BaseResponse<any>[], rows: unknown[]): boolean {
  const [total, ...others] = new Set(answers.map(({ result }) => totalIn(result)))
  return others.length > 0 || (total === null && answers.length > 1 && new Set(rows.map(idOf)).size < rows.length)
}

/**
 * A list that is read page by page. When a row has left it, the others move up, and what would have begun the next page now ends
 * the last one that is shown. So that one is read again with the next page, or all of them where more may have changed. New rows on
 * top move others on to the next page, so that they come twice: `withoutRepeats` leaves them out as they are drawn.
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
  /** So many pages are shown. */
  private pages = 0
  /** So many of them are read again with the next one. */
  private overlap = 0
  private run = 0
  /** How often what is shown has changed, or may have. An answer that was asked for before the last time is out of date. */
  private changes = 0
  /** All that is shown is being read once more. Whoever else wants that waits for it too. */
  private again: Promise<unknown> | null = null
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
    this.pages = 0
    this.again = null
    this.reloading ??= Promise.withResolvers()
    void this.load('reloading').then(() => this.status === 'reloading' || this.endReloading())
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
    await this.load('loadingMore')
  }

  /** Reads all that is shown once more, and exchanges the rows at once, so that the user's place stays. */
  refreshInPlace = async () => {
    if (!this.isLoaded || this.status === 'reloading' || this.status === 'reloadFailed') return this.reload()
    this.changes++
    this.overlap = Infinity
    this.again ??= this.catchUp(false)
    await this.again
    this.again = null
  }

  /**
   * Looks up one row after something was done to it: on its own page first, then where new ones or a new order may have moved it.
   * Shown it stays where it is. Answers how it stands now; undefined when it is gone.
   */
  refreshRow = async (id: unknown): Promise<T | undefined> => {
    const isIt = (row: T) => idOf(row) === id
    const place = this.rows.findIndex(isIt)
    const before = this.rows[place]
    if (!before) return
    const { run } = this
    this.changes++
    const own = Math.floor(place / this.pageSize) + 1
    let answers = await this.ask([own])
    const find = () => answers.flatMap(({ result }) => this.rowsOf(result)).find(isIt)
    if (!failedOf(answers) && !find()) {
      const next = this.isMoreAfter(answers[0]!.result, own) ? own + 1 : own
      const elsewhere = new Set([1, own - 1, next].filter((page) => page > 0 && page !== own))
      answers = await this.ask([...elsewhere])
    }
    if (run !== this.run) return before
    if (failedOf(answers)) {
      this.overlap = Infinity
      return before
    }
    if (this.rows.find(isIt) !== before) return this.refreshRow(id) // another answer has come first, and may be the newer one
    const now = find()
    if (now) {
      this.rows = this.rows.map((row) => (isIt(row) ? now : row))
      return now
    }
    this.rows = this.rows.filter((row) => !isIt(row))
    this.total &&= this.total - 1
    // Where no total tells, the last page may have come after it had left, and lack the one that had moved up.
    this.overlap = this.total === null ? Infinity : Math.max(this.overlap, 1)
    if (!this.hasMore && this.total === null) await this.refreshInPlace()
  }

  /** Puts what is new at the top there, and leaves the rest as it is. Answers what is new, as far as that can be said. */
  refreshTop = async (): Promise<T[]> => {
    const { run, changes } = this
    const [answer] = await this.ask([1])
    if (run !== this.run || !answer!.succeeded) return []
    if (changes !== this.changes) return this.refreshTop()
    const found = this.rowsOf(answer!.result)
    const known = new Set(this.rows.map(idOf))
    const lastKnown = found.findLastIndex((row) => known.has(idOf(row))) // those behind have moved up
    const fresh = found.slice(0, lastKnown < 0 ? undefined : lastKnown).filter((row) => !known.has(idOf(row)))
    const present = new Map(found.map((row) => [idOf(row), row]))
    this.rows = [...fresh, ...this.rows.map((row) => present.get(idOf(row)) ?? row)]
    return this.isLoaded ? fresh : []
  }

  /** Empties the list, say for another tab; an answer still on its way is dropped. */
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
    if (this.again) await Promise.race([this.again, wait(patienceMs)]) // the next page then comes alone
    const answer = run === this.run && (await this.catchUp(true))
    if (!answer || run !== this.run) return
    this.failure = answer.msg
    this.isLoaded ||= answer.succeeded
    this.status = answer.succeeded ? 'idle' : status === 'loadingMore' ? 'loadMoreFailed' : 'reloadFailed'
  }

  /**
   * Reads the next page, or what is shown once more. Where the pages don't fit together, all are read again. Answers how it ended,
   * or undefined where a reload has overtaken it.
   */
  private async catchUp(isMore: boolean, overlap = isMore ? this.overlap : Infinity, tries = 1): Promise<BaseResponse<Answer> | undefined> {
    const { run, changes } = this
    const last = this.pages + Number(isMore)
    const first = Math.max(1, last - overlap)
    const pages = Array.from({ length: last - first + 1 }, (_, index) => first + index)
    const answers = await this.ask(pages, this.status !== 'reloading')
    if (run !== this.run) return
    if (changes !== this.changes || overlap < this.overlap) return this.catchUp(isMore)
    const answer = failedOf(answers) ?? answers.at(-1)!
    if (!answer.succeeded) return answer
    const rows = answers.flatMap(({ result }) => this.rowsOf(result))
    const total = totalIn(answer.result)
    const start = this.placeOf(first, rows, total)
    if ((start === null || areTorn(answers, rows)) && tries < mostTries) return this.catchUp(isMore, Infinity, tries + 1)
    this.rows = [...this.rows.slice(0, start ?? 0), ...rows]
    this.pages = last
    this.overlap = 0
    this.changes++
    this.total = total
    this.hasMore = this.isMoreAfter(answer.result, last)
    return answer
  }

  /** How many of the rows that are shown stay before those that begin with this page. Null where one may be missing in between. */
  private placeOf(page: number, [row]: T[], total: number | null): number | null {
    if (page === 1) return 0
    if (page > this.pages) return total !== null && total < (this.total ?? 0) ? null : this.rows.length
    const place = (page - 1) * this.pageSize
    return place < this.rows.length && total === this.total && idOf(row) === idOf(this.rows[place]) ? place : null
  }

  /** Ends early where one fails, or none counts any more. */
  private async ask(pages: number[], isAgain = true): Promise<BaseResponse<Answer>[]> {
    const { run, changes } = this
    const answers: BaseResponse<Answer>[] = []
    while (answers.length < pages.length && !failedOf(answers) && run === this.run && changes === this.changes) {
      const next = pages.slice(answers.length, answers.length + pagesAtOnce)
      answers.push(...(await Promise.all(next.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize }, isAgain)))))
    }
    return answers
  }

  /** An answer without data found nothing. */
  private rowsOf(answer: Answer | null): T[] {
    if (answer === null) return []
    return [...(this.reading.rows ? (this.reading.rows(answer) ?? []) : (rowsIn(answer) as T[]))]
  }

  private isMoreAfter(answer: Answer | null, page: number): boolean {
    if (answer === null) return false
    const onPage = rowsIn(answer).length || this.rowsOf(answer).length
    const loaded = (page - 1) * this.pageSize + onPage
    return this.reading.hasMore?.(answer, loaded) ?? isMoreAfter(answer, { onPage, loaded, pageSize: this.pageSize })
  }
}
