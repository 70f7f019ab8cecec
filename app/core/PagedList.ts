import { observable, observableShallow } from 'mobx'
import type { BaseResponse } from './BaseResponse'

export interface PageQuery {
  pageNum: number
  pageSize: number
}

interface Reading<T, Answer> {
  /** The rows of an answer; its data itself, where that is the list. */
  rows?: (answer: Answer) => T[] | null
  /** Whether there is more after this page; by default while pages come full. */
  hasMore?: (answer: Answer, loaded: number) => boolean
}

/** So many are read again side by side, that what else the user asks for need not wait behind those of a long list. */
const pagesAtOnce = 4

/**
 * A list that is read page by page. Each answer belongs to the request that asked: one that a reload has overtaken is
 * dropped, and a page that failed is asked for again.
 */
export class PagedList<T, Answer = T[]> {
  @observableShallow accessor rows: T[] = []
  @observable accessor hasMore = false
  /** What goes on now, or how it ended. */
  @observable accessor status: 'idle' | 'reloading' | 'loadingMore' | 'reloadFailed' | 'loadMoreFailed' = 'idle'
  /** The first page has come, so that no rows means that there are none. */
  @observable accessor isLoaded = false
  private page = 0
  private run = 0

  constructor(
    private readonly pageSize: number,
    private readonly read: (page: PageQuery) => Promise<BaseResponse<Answer>>,
    private readonly reading: Reading<T, Answer> = {},
  ) {}

  reload = async () => {
    this.run++
    await this.load(1, 'reloading')
  }

  loadMore = async () => {
    if (!this.hasMore || this.status === 'reloading' || this.status === 'loadingMore') return
    await this.load(this.page + 1, 'loadingMore')
  }

  /** Reads all pages that are shown once more, and exchanges the rows at once, so that the user's place stays. */
  refreshInPlace = async () => {
    const run = this.overtake()
    const answers: Answer[] = []
    // The user may go on to further pages meanwhile: they are read again too.
    while (answers.length < Math.max(this.page, 1)) {
      const count = Math.min(pagesAtOnce, Math.max(this.page, 1) - answers.length)
      const pages = Array.from({ length: count }, (_, index) => answers.length + index + 1)
      const responses = await Promise.all(pages.map((pageNum) => this.read({ pageNum, pageSize: this.pageSize })))
      if (run !== this.run) return
      const read = responses.flatMap(({ succeeded, result }) => (succeeded && result !== null ? [result] : []))
      if (read.length < count) {
        if (this.status === 'reloading' || !this.isLoaded) this.status = 'reloadFailed'
        return
      }
      answers.push(...read)
    }
    this.rows = answers.flatMap((answer) => this.rowsOf(answer))
    this.page = answers.length
    this.hasMore = this.isMoreAfter(answers.at(-1)!, this.rows.length, this.page)
    this.isLoaded = true
    if (this.status !== 'loadingMore') this.status = 'idle'
  }

  /** Empties the list, say for another tab; an answer still on its way is dropped. */
  clear() {
    this.run++
    this.page = 0
    this.rows = []
    this.hasMore = false
    this.isLoaded = false
    this.status = 'idle'
  }

  /** Drops a further page that is on its way; it can be asked for again. */
  private overtake() {
    if (this.status === 'loadingMore') this.status = 'idle'
    return ++this.run
  }

  private async load(page: number, status: 'reloading' | 'loadingMore') {
    const run = this.run
    this.status = status
    const response = await this.read({ pageNum: page, pageSize: this.pageSize })
    if (run !== this.run) return
    if (!response.succeeded) {
      this.status = status === 'reloading' ? 'reloadFailed' : 'loadMoreFailed'
      return
    }
    this.status = 'idle'
    this.isLoaded = true
    const answer = response.result
    if (answer === null) return
    const rows = this.rowsOf(answer)
    this.rows = page === 1 ? rows : [...this.rows, ...rows]
    this.hasMore = this.isMoreAfter(answer, this.rows.length, page)
    this.page = page
  }

  private rowsOf(answer: Answer): T[] {
    return (this.reading.rows ? this.reading.rows(answer) : (answer as unknown as T[])) ?? []
  }

  private isMoreAfter(answer: Answer, loaded: number, page: number): boolean {
    return this.reading.hasMore?.(answer, loaded) ?? loaded >= page * this.pageSize
  }
}
