import { inBackground } from '../../../../core/BaseController'
import { waitFor } from '../../../../core/pages/waitFor'
import { list } from '../../../../records/mapping'
import { WeekEntity } from '../../../../records/warZone'
import { chosenTenantType } from '../../chosenTenantType'
import { monthStart } from '../../dates'
import { ReportController } from './ReportController'

/** A month, by one of its days (2024-05-07), and one of its weeks. */
export interface WeekFilter {
  month: string
  /** Empty until they have come. */
  weeks: WeekEntity[]
  week: WeekEntity | null
}

/** What a report of a week is opened with. */
export interface WeekArgs {
  monthDate?: Date | string
  /** The place of the week in its month, counted from 1. */
  weekDateIndex?: number
}

/** With no weeks yet. */
export const inMonth = (month: string): WeekFilter => ({ month, weeks: [], week: null })

/** How requests name the period. */
export const periodParams = ({ month, week }: WeekFilter) => ({
  monthStart: monthStart(month),
  weekStart: week?.start ?? null,
  weekRank: week?.order ?? null,
})

/** The week at a place counted from 1, else the present one, else the first. */
export const weekAt = (weeks: WeekEntity[], place: number | null = null): WeekEntity | null =>
  weeks[(place ?? 0) - 1] ?? weeks.find(({ currentWeek }) => currentWeek) ?? weeks[0] ?? null

/** A report that is also of a week. The back end cuts a month into its weeks, so each month brings its own. */
export abstract class WeekReportController<Filter extends WeekFilter, Answer, Args = unknown> extends ReportController<
  Filter,
  Answer,
  Args
> {
  /** Those of one month, as long as they are on their way or have come. */
  private weeks: { month: string; list: Promise<WeekEntity[] | null> } | null = null

  /** The week to begin with. */
  protected chooseWeek(weeks: WeekEntity[]): WeekEntity | null {
    return weeks[0] ?? null
  }

  chooseMonth = (month: string) => {
    Object.assign(this.filter, inMonth(month))
    void this.completeFilter(this.filter)
  }

  /** Those of the month in the filter, to choose from; null when they fail to come, or once another month is chosen. */
  getMonthWeek = async () => {
    const { month } = this.filter
    const filter = await waitFor(this.completeFilter(this.filter))
    return filter && month === this.filter.month ? filter.weeks : null
  }

  protected override clear() {
    super.clear()
    this.weeks = null
  }

  protected override async completeFilter(filter: Filter): Promise<Filter | null> {
    const { month } = filter
    if (filter.weeks.length > 0) return filter
    const weeks = await this.weeksOf(month)
    if (!weeks) return null
    const chosen = { weeks, week: this.chooseWeek(weeks) }
    const isWaiting = this.filter.month === month && this.filter.weeks.length === 0
    if (isWaiting) Object.assign(this.filter, chosen)
    return { ...filter, ...chosen }
  }

  private weeksOf(month: string) {
    if (this.weeks?.month !== month) this.weeks = { month, list: this.fetchWeeks(month) }
    return this.weeks.list
  }

  private async fetchWeeks(month: string): Promise<WeekEntity[] | null> {
    const params = { date: month, agentTenantType: chosenTenantType() }
    const { succeeded, result } = await this.getRequest(list(WeekEntity), '/appapi/warzone/getMonthWeek', {
      params,
      ...inBackground,
    })
    if (succeeded) return result ?? []
    if (this.weeks?.month === month) this.weeks = null
    return null
  }
}
