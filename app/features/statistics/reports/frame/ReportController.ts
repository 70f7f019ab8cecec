import { observable, observableRef } from 'mobx'
import { BaseController, inBackground, type Manner } from '../../../../core/BaseController'
import { waitFor } from '../../../../core/pages/waitFor'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import { app } from '../../../../platform/app'
import { ReportScreen } from './ReportScreen'

/** What a report is asked for. It stays as it was at the tap, whatever the user chooses next. */
export interface Question<Filter> {
  filter: Filter
  pageNum: number
  /** The column to sort by; null before the first sort. */
  order: string | null
  desc: boolean
}

/** All that stands on the screen comes from here: one answer, and what it is an answer to. */
export interface Shown<Filter, Answer> {
  question: Question<Filter>
  answer: Answer
}

/** Asks for a report. An answer that a later question has overtaken is dropped, and a failure leaves what is shown. */
export abstract class ReportController<Filter extends object, Answer, Args = unknown> extends BaseController<Args> {
  /** As the filter sheet shows it. It counts once the user asks for it there. */
  readonly filter: Filter = observable(this.firstFilter())
  readonly screen = new ReportScreen()
  @observableRef accessor shown: Shown<Filter, Answer> | null = null
  /** There is nothing to show, and nothing on its way. */
  @observable accessor hasFailed = false
  /** At the first tap on a title. */
  protected readonly beginsWithLargest: boolean = false
  private asked: Question<Filter> | null = null
  private searches = 0

  protected abstract firstFilter(): Filter
  /** What "重置" sets back, and to what. */
  protected clearedFilter(): Partial<Filter> {
    return this.firstFilter()
  }
  protected abstract send(question: Question<Filter>, options: Manner): Promise<BaseResponse<Answer>>

  protected clear() {
    Object.assign(this.filter, this.clearedFilter())
  }

  /** Adds what a filter can't do without; null when that fails to come. */
  protected async completeFilter(filter: Filter): Promise<Filter | null> {
    return filter
  }

  override onInit() {
    void this.start()
    this.untilClosed(app.onOnline((isOnline) => isOnline && this.hasFailed && void this.start()))
  }

  override onClose() {
    this.screen.leave()
  }

  start = async () => {
    this.hasFailed = false
    const turn = ++this.searches
    const filter = await this.completeFilter({ ...this.filter })
    if (turn !== this.searches) return
    if (filter) await this.ask({ filter })
    else this.hasFailed = true
  }

  /** What the filter lacks and can't be had is done without only where nothing is shown yet. */
  search = async () => {
    const turn = ++this.searches
    const chosen = { ...this.filter }
    const filter = (await waitFor(this.completeFilter(chosen))) ?? (this.shown ? null : chosen)
    if (filter && turn === this.searches) await this.ask({ filter, pageNum: 1 })
  }

  reset = () => {
    this.clear()
    return this.search()
  }

  sortBy = (order: string) => this.ask({ order, desc: this.directionFor(order) })

  turnTo = (pageNum: number) => this.ask({ pageNum })

  /** Asks anew for what was last asked for, once it has been changed or a finger pulls it down, which has an indicator of its own. */
  refresh = () => this.ask({}, inBackground)

  /** Whether the largest comes first: each tap on the same title turns the order round. */
  private directionFor(order: string): boolean {
    return this.asked?.order === order ? !this.asked.desc : this.beginsWithLargest
  }

  private async ask(change: Partial<Question<Filter>>, options: Manner = {}): Promise<boolean> {
    const question = { filter: { ...this.filter }, pageNum: 1, order: null, desc: true, ...this.asked, ...change }
    this.asked = question
    this.hasFailed = false
    const { succeeded, result } = await this.send(question, options)
    if (this.asked !== question) return true
    if (succeeded && result !== null) {
      this.shown = { question, answer: result }
      return true
    }
    this.asked = this.shown?.question ?? null
    this.hasFailed = this.shown === null
    return false
  }
}
