import { observable } from 'mobx'
import type { ChosenAnswer } from '../../../../core/answers/ChosenAnswer'
import { BaseController, inBackground } from '../../../../core/BaseController'
import { waitFor } from '../../../../core/pages/waitFor'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import type { Kind } from '../../../../records/mapping'
import { ReportScreen } from './ReportScreen'

/** What a report was requested with. Later changes to the filter sheet do not affect it. */
export interface Question<Filter> {
  filter: Filter
  pageNum: number
  /** The column to sort by; null before the first sort. */
  order: string | null
  desc: boolean
}

/** A response, with what it was requested with. Everything on the screen is derived from these two. */
export interface Shown<Filter, Answer> {
  question: Question<Filter>
  answer: Answer
}

/** Loads a report, again each time the user filters, sorts or turns the page. */
export abstract class ReportController<Filter extends object, Answer, Args = unknown> extends BaseController<Args> {
  /** The state of the filter sheet. It applies only after the user has pressed "筛选" there. */
  readonly filter: Filter = observable(this.firstFilter())
  readonly screen = new ReportScreen()
  /** Created by `reportOf`. */
  abstract readonly report: ChosenAnswer<Answer, Question<Filter>>
  /** Whether the first tap on a title sorts in descending order. */
  protected readonly beginsWithLargest: boolean = false

  /** Creates `report`. `by` returns the request parameters. */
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
  /** The fields that "重置" resets, with their values. */
  protected clearedFilter(): Partial<Filter> {
    return this.firstFilter()
  }

  protected clear() {
    Object.assign(this.filter, this.clearedFilter())
  }

  /** Loads parts that the question lacks but the request needs. Returns undefined if nothing is missing. */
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

  /** A second tap on the same title reverses the order. */
  sortBy = (order: string) => {
    const { choice } = this.report
    return this.ask({ order, desc: choice.order === order ? !choice.desc : this.beginsWithLargest })
  }

  /** Ignored while a report with another filter loads, because the page numbers belong to the old one. */
  turnTo = (pageNum: number) => {
    const { choice, shown } = this.report
    if (choice.filter === shown?.filter) void this.ask({ pageNum })
  }

  /** Reloads the report after a change or after pulling down, without the loading indicator. */
  refresh = () => this.report.read(inBackground)

  private ask(change: Partial<Question<Filter>>) {
    return this.report.choose({ ...this.report.choice, ...change })
  }
}
