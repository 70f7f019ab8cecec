import { loading } from '../../../../core/loading'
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
  private weeks: Promise<boolean> | null = null

  /** The week to begin with. */
  protected chooseWeek(weeks: WeekEntity[]): WeekEntity | null {
    return weeks[0] ?? null
  }

  chooseMonth = (month: string) => {
    Object.assign(this.filter, inMonth(month))
    this.weeks = null
    void this.prepare()
  }

  /** Those of the month in the filter, to choose from; null when they fail to come. */
  getMonthWeek = async () => ((await loading.during(this.prepare())) ? this.filter.weeks : null)

  protected override clear() {
    super.clear()
    this.weeks = null
  }

  protected override async prepare(): Promise<boolean> {
    this.weeks ??= this.fetchWeeks()
    const { weeks } = this
    const areThere = await weeks
    // Another month has been chosen meanwhile.
    if (this.weeks !== weeks) return this.prepare()
    if (!areThere) this.weeks = null
    return areThere
  }

  private async fetchWeeks(): Promise<boolean> {
    const { month } = this.filter
    const params = { date: month, agentTenantType: chosenTenantType() }
    const { succeeded, result } = await this.getRequest(list(WeekEntity), '/appapi/warzone/getMonthWeek', {
      params,
      showLoadAnimation: false,
    })
    if (month === this.filter.month && result) Object.assign(this.filter, { weeks: result, week: this.chooseWeek(result) })
    return succeeded
  }
}
