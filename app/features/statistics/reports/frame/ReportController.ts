import { observable } from 'mobx'
import { BaseController, withoutIndicator } from '../../../../core/BaseController'
import { showLoadingDuring } from '../../../../core/pages/showLoadingDuring'
import type { RemoteValueByChoice } from '../../../../core/remoteValues/RemoteValueByChoice'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import type { Schema } from '../../../../records/mapping'
import { ReportScreen } from './ReportScreen'

/** The filter, sorting and page with which a report was requested. Later changes to the filter sheet do not affect them. */
export interface ReportQuery<Filter> {
  filter: Filter
  pageNum: number
  /** The column to sort by; null before the first sort. */
  order: string | null
  desc: boolean
}

/** A response, and the query that it belongs to. Everything on the screen is derived from these two. */
export interface ReportResult<Filter, Data> {
  query: ReportQuery<Filter>
  response: Data
}

/** Loads a report, again each time the user filters, sorts or turns the page. */
export abstract class ReportController<Filter extends object, Data, Args = unknown> extends BaseController<Args> {
  /** The state of the filter sheet. It applies only after the user has pressed "筛选" there. */
  readonly filter: Filter = observable(this.initialFilter())
  readonly screen = new ReportScreen()
  /** Created by `reportOf`. */
  abstract readonly report: RemoteValueByChoice<Data, ReportQuery<Filter>>
  /** Whether the first tap on a title sorts in descending order. */
  protected readonly sortsDescendingFirst: boolean = false

  /** Creates `report`. `getParams` returns the request parameters. */
  protected reportOf(schema: Schema<Data>, path: string, options: { method?: 'get'; getParams: (query: ReportQuery<Filter>) => object }) {
    return this.remoteValueByChoice(schema, path, {
      getInitialChoice: (): ReportQuery<Filter> => ({ filter: { ...this.filter }, pageNum: 1, order: null, desc: true }),
      completeChoice: (query) => this.completeQuery(query),
      isManual: true,
      followsChanges: true,
      ...options,
    })
  }

  protected abstract initialFilter(): Filter
  /** The fields that "重置" resets, with their values. */
  protected clearedFilter(): Partial<Filter> {
    return this.initialFilter()
  }

  protected clear() {
    Object.assign(this.filter, this.clearedFilter())
  }

  /** Loads data that the query lacks but the request needs. Returns undefined if nothing is missing. */
  protected completeQuery(_query: ReportQuery<Filter>): Promise<BaseResponse<ReportQuery<Filter>>> | undefined {
    return undefined
  }

  override onInit() {
    void this.search()
  }

  override onClose() {
    void this.screen.restorePortrait()
  }

  search = () => showLoadingDuring(this.changeQuery({ filter: { ...this.filter }, pageNum: 1 }))

  reset = () => {
    this.clear()
    return this.search()
  }

  /** A second tap on the same title reverses the order. */
  sortBy = (order: string) => {
    const { choice } = this.report
    return this.changeQuery({ order, desc: choice.order === order ? !choice.desc : this.sortsDescendingFirst })
  }

  /** Ignored while a report with another filter loads, because the page numbers still belong to the previous report. */
  goToPage = (pageNum: number) => {
    const { choice, loadedChoice } = this.report
    if (choice.filter === loadedChoice?.filter) void this.changeQuery({ pageNum })
  }

  /** Reloads the report, without a loading indicator of its own. */
  refresh = () => this.report.load(withoutIndicator)

  private changeQuery(change: Partial<ReportQuery<Filter>>) {
    return this.report.choose({ ...this.report.choice, ...change })
  }
}
