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

/** So many pages are read side by side, that what else the user asks for need not wait behind those of a long list. */
const pagesAtOnce = 4

/** What others keep changing meanwhile is read so often at most. */
const mostTries = 3

/** A swipe to a list takes no longer. */
const swipeMs = 2000

const idOf = (row: unknown) => (row as { id?: unknown }).id ?? row

/** Each row once: where it came first, and as it came last. */
const distinct = <T>(rows: T[]) => [...new Map(rows.map((row) => [idOf(row), row])).values()]

const failedOf = (answers: BaseResponse<any>[]) => answers.find(({ succeeded }) => !succeeded)

/**
 * A list that is read page by page. A further page is asked for by itself only while nothing may have moved since the others
 * came. Else it comes with all before it, as they stood at one moment, so that no row can fall between two.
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
  private run = 0
  /** How often something may have changed, and which of that the shown rows may not know of. */
  private changes = 0
  private readonly doubts = new Set<number>()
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
    this.doubt()
    await this.readAgain()
  }

  /** Whoever wants it while it goes on waits for the same: it begins anew by itself after a change. */
  private async readAgain() {
    this.again ??= this.catchUp(() => this.pages)
    await this.again
    this.again = null
  }

  /**
   * Looks up one row after something was done to it: on its own page first, then where new ones or a new order may have moved it.
   * Shown it stays where it is. Answers how it stands now; undefined when it is gone.
   */
  refreshRow = async (id: unknown): Promise<T | undefined> => {
    const isIt = (row: T) => idOf(row) === id
    const before = this.rows.find(isIt)
    if (!before) return
    const own = Math.floor(this.rows.indexOf(before) / this.pageSize) + 1
    const change = this.doubt()
    const elsewhere = distinct([1, own - 1, own + 1]).filter((page) => page > 0 && page !== own)
    for (const pages of [[own], elsewhere]) {
      const found = await this.lookUp(pages)
      if (!found) return before
      const now = found.find(isIt)
      if (now) this.doubts.delete(change)
      if (!this.doubts.has(change)) return now ?? this.rows.find(isIt) // or all has been read again meanwhile
    }
    this.rows = this.rows.filter((row) => !isIt(row))
    this.total &&= this.total - 1
    // Else the next page comes with all before it, or these are all that there are.
    if (!this.hasMore && this.rows.length !== this.total) await this.readAgain()
  }

  /** Puts what is new at the top there, and leaves the rest as it is. Answers what is new, as far as that can be said. */
  refreshTop = async (): Promise<T[]> => {
    const found = (await this.lookUp([1])) ?? []
    const known = new Set(this.rows.map(idOf))
    const lastKnown = found.findLastIndex((row) => known.has(idOf(row))) // those behind have moved up
    const fresh = found.slice(0, lastKnown < 0 ? undefined : lastKnown).filter((row) => !known.has(idOf(row)))
    this.rows = [...fresh, ...this.rows]
    return this.isLoaded ? fresh : []
  }

  /** Reads some pages again, and gives the rows that are shown their present state. Null when it failed. */
  private async lookUp(wanted: number[]): Promise<T[] | null> {
    const { run, changes } = this
    const pages = wanted.filter((page) => page <= this.pages || this.hasMore)
    const answers = await this.ask(pages)
    if (run !== this.run || failedOf(answers)) return null
    if (changes !== this.changes) return this.lookUp(wanted)
    const last = answers[pages.indexOf(this.pages)]?.result
    if (last) this.hasMore ||= this.isMoreAfter(last, this.pages)
    const found = answers.flatMap(({ result }) => this.rowsOf(result))
    this.rows = distinct([...this.rows, ...found]).slice(0, this.rows.length)
    return found
  }

  private doubt() {
    this.doubts.add(++this.changes)
    return this.changes
  }

  /** Empties the list, say for another tab; an answer still on its way is dropped. */
  clear() {
    this.run++
    this.endReloading()
    this.doubts.clear()
    this.rows = []
    this.hasMore = false
    this.isLoaded = false
    this.total = null
    this.status = 'idle'
  }

  private async load(status: 'reloading' | 'loadingMore'): Promise<void> {
    this.status = status
    const { run } = this
    const isMore = status === 'loadingMore'
    const answer = await this.catchUp(() => (isMore ? this.pages + 1 : 1), isMore)
    if (!answer || run !== this.run) return
    this.failure = answer.msg
    this.isLoaded ||= answer.succeeded
    this.status = answer.succeeded ? 'idle' : isMore ? 'loadMoreFailed' : 'reloadFailed'
  }

  /** Reads this page, and all before it while they are in doubt. Answers how it ended, unless others were asked for since. */
  private async catchUp(last: () => number, isAgain = true): Promise<BaseResponse<Answer> | undefined> {
    const { run, changes } = this
    const all = Array.from({ length: last() }, (_, index) => index + 1)
    const pages = this.doubts.size > 0 ? all : all.slice(-1)
    const answers = await this.ask(pages, isAgain)
    if (run !== this.run) return
    const answer = failedOf(answers) ?? answers.at(-1)!
    if (!answer.succeeded) return answer
    const isNext = pages[0]! > 1
    const total = totalIn(answer.result)
    // Fewer than before: rows have left by somebody else, and those behind have moved up unseen.
    if (isNext && total !== null && total < (this.total ?? 0)) this.doubt()
    if (changes !== this.changes) return this.catchUp(last, isAgain)
    const rows = answers.flatMap(({ result }) => this.rowsOf(result))
    this.rows = distinct(isNext ? [...this.rows, ...rows] : rows) // new ones on top have moved some on
    this.pages = pages.at(-1)!
    this.hasMore = this.isMoreAfter(answer.result, this.pages)
    this.total = total
    this.doubts.clear()
    this.changes++ // what is on its way belongs to other rows
    return answer
  }

  /**
   * Pages as they stood at one moment: where they contradict each other, or one of them fails alone, they are read once more. It
   * ends as soon as something has changed.
   */
  private async ask(pages: number[], isAgain = true, tries = 1): Promise<BaseResponse<Answer>[]> {
    const { changes } = this
    const answers: BaseResponse<Answer>[] = []
    while (answers.length < pages.length && !failedOf(answers) && changes === this.changes) {
      const next = pages.slice(answers.length, answers.length + pagesAtOnce)
      answers.push(...(await Promise.all(next.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize }, isAgain)))))
    }
    const totals = new Set(answers.map(({ result }) => totalIn(result)))
    const rows = answers.flatMap(({ result }) => this.rowsOf(result))
    const isWhole = !failedOf(answers) && totals.size === 1 && distinct(rows).length === rows.length
    const canHelp = answers.length > 1 && answers.some(({ succeeded }) => succeeded) && changes === this.changes
    return isWhole || !canHelp || tries === mostTries ? answers : this.ask(pages, isAgain, tries + 1)
  }

  /** An answer without data found nothing. */
  private rowsOf(answer: Answer | null): T[] {
    if (answer === null) return []
    return [...(this.reading.rows ? (this.reading.rows(answer) ?? []) : (rowsIn(answer) as T[]))]
  }

  private isMoreAfter(answer: Answer | null, page: number): boolean {
    if (answer === null) return false
    const onPage = Math.max(rowsIn(answer).length, this.rowsOf(answer).length)
    const loaded = (page - 1) * this.pageSize + onPage
    return this.reading.hasMore?.(answer, loaded) ?? isMoreAfter(answer, { onPage, loaded, pageSize: this.pageSize })
  }
}
