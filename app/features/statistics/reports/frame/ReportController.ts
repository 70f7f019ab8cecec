import { observable } from 'mobx'
import type { ChosenAnswer } from '../../../../core/answers/ChosenAnswer'
import { BaseController, inBackground } from '../../../../core/BaseController'
import { waitFor } from '../../../../core/pages/waitFor'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import type { Kind } from '../../../../records/mapping'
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

/** Asks for a report. All that the user does with it asks anew. */
export abstract class ReportController<Filter extends object, Answer, Args = unknown> extends BaseController<Args> {
  /** As the filter sheet shows it. It counts once the user asks for it there. */
  readonly filter: Filter = observable(this.firstFilter())
  readonly screen = new ReportScreen()
  /** `reportOf` makes it. */
  abstract readonly report: ChosenAnswer<Answer, Question<Filter>>
  /** At the first tap on a title. */
  protected readonly beginsWithLargest: boolean = false

  /** What is asked for at this path, `by` what stands in the question. */
  protected reportOf(kind: Kind<Answer>, path: string, options: { method?: 'get'; by: (question: Question<Filter>) => object }) {
    return this.chosenAnswerOf(kind, path, {
      start: (): Question<Filter> => ({ filter: { ...this.filter }, pageNum: 1, order: null, desc: true }),
      complete: (question) => this.addMissing(question),
      isReadLater: true,
      followsChanges: true,
      ...options,
    })
  }

  protected abstract firstFilter(): Filter
  /** What "重置" sets back, and to what. */
  protected clearedFilter(): Partial<Filter> {
    return this.firstFilter()
  }

  protected clear() {
    Object.assign(this.filter, this.clearedFilter())
  }

  /** What a question lacks and can't do without is asked for first. */
  protected addMissing(_question: Question<Filter>): Promise<BaseResponse<Question<Filter>>> | undefined {
    return undefined
  }

  override onInit() {
    void this.search()
  }

  override onClose() {
    this.screen.leave()
  }

  search = () => waitFor(this.ask({ filter: { ...this.filter }, pageNum: 1 }))

  reset = () => {
    this.clear()
    return this.search()
  }

  /** Each tap on the same title turns the order round. */
  sortBy = (order: string) => {
    const { choice } = this.report
    return this.ask({ order, desc: choice.order === order ? !choice.desc : this.beginsWithLargest })
  }

  /** Does nothing while another report is on its way: the page numbers are those of the one that is shown. */
  turnTo = (pageNum: number) => {
    const { choice, shown } = this.report
    if (choice.filter === shown?.filter) void this.ask({ pageNum })
  }

  /** Asks anew for what was last asked for, once it has been changed or a finger pulls it down, which has an indicator of its own. */
  refresh = () => this.report.read(inBackground)

  private ask(change: Partial<Question<Filter>>) {
    return this.report.choose({ ...this.report.choice, ...change })
  }
}
