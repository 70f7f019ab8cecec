import { showLoadingDuring } from '../../../../core/pages/showLoadingDuring'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import type { WeekEntity } from '../../../../records/warZone'
import { chosenTenantType } from '../../chosenTenantType'
import { monthStart } from '../../dates'
import { requestWeeks } from '../../weeks'
import { ReportController, type ReportQuery } from './ReportController'

/** A month, given by one of its days (2024-05-07), and one of its weeks. */
export interface WeekFilter {
  month: string
  /** Empty until the weeks have loaded. */
  weeks: WeekEntity[]
  week: WeekEntity | null
}

/** The arguments of a report with weeks. */
export interface WeekArgs {
  monthDate?: Date | string
  /** The number of the week in its month, counted from 1. */
  weekDateIndex?: number
}

/** A filter for a month whose weeks have not loaded yet. */
export const createMonthFilter = (month: string): WeekFilter => ({ month, weeks: [], week: null })

/** The request parameters for the period. */
export const periodParams = ({ month, week }: WeekFilter) => ({
  monthStart: monthStart(month),
  weekStart: week?.start ?? null,
  weekRank: week?.order ?? null,
})

/** A report with a filter for weeks, which are loaded for each month. */
export abstract class WeekReportController<Filter extends WeekFilter, Data, Args = unknown> extends ReportController<Filter, Data, Args> {
  /** The request for the weeks of one month, while it is in flight or if it has succeeded. */
  private weeks: { month: string; response: Promise<BaseResponse<WeekEntity[]>> } | null = null

  /** Returns the week that is selected at first. */
  protected chooseWeek(weeks: WeekEntity[]): WeekEntity | null {
    return weeks[0] ?? null
  }

  chooseMonth = (month: string) => {
    Object.assign(this.filter, createMonthFilter(month))
    void this.addWeeks(this.filter)
  }

  /** The weeks to choose from. Null if they fail to load, or if another month is chosen meanwhile. */
  getMonthWeek = async () => {
    const { month, weeks } = this.filter
    if (weeks.length > 0) return weeks
    const { result } = await showLoadingDuring(this.addWeeks(this.filter))
    return result && month === this.filter.month ? result.weeks : null
  }

  protected override clear() {
    super.clear()
    this.weeks = null
  }

  protected override completeQuery(query: ReportQuery<Filter>) {
    if (query.filter.weeks.length > 0) return undefined
    return this.addWeeks(query.filter).then((response) => response.map((filter) => ({ ...query, filter: filter! })))
  }

  /** Returns `filter` with the weeks of its month. Also adds them to the filter sheet if that shows the same month without weeks. */
  private async addWeeks(filter: Filter) {
    const { month } = filter
    if (this.weeks?.month !== month) this.weeks = { month, response: requestWeeks(this, month, chosenTenantType()) }
    const response = await this.weeks.response
    if (!response.succeeded && this.weeks?.month === month) this.weeks = null
    return response.map((loadedWeeks): Filter => {
      const weeks = loadedWeeks ?? []
      const weekChoice = { weeks, week: this.chooseWeek(weeks) }
      if (this.filter.month === month && this.filter.weeks.length === 0) Object.assign(this.filter, weekChoice)
      return { ...filter, ...weekChoice }
    })
  }
}
