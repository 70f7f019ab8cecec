import { waitFor } from '../../../../core/pages/waitFor'
import type { BaseResponse } from '../../../../core/requests/BaseResponse'
import type { WeekEntity } from '../../../../records/warZone'
import { chosenTenantType } from '../../chosenTenantType'
import { monthStart } from '../../dates'
import { weeksOf } from '../../weeks'
import { type Question, ReportController } from './ReportController'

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

/** A report that is also of a week. Each month brings its own. */
export abstract class WeekReportController<Filter extends WeekFilter, Answer, Args = unknown> extends ReportController<
  Filter,
  Answer,
  Args
> {
  /** Those of one month, as long as they are on their way or have come. */
  private weeks: { month: string; answer: Promise<BaseResponse<WeekEntity[]>> } | null = null

  /** The week to begin with. */
  protected chooseWeek(weeks: WeekEntity[]): WeekEntity | null {
    return weeks[0] ?? null
  }

  chooseMonth = (month: string) => {
    Object.assign(this.filter, inMonth(month))
    void this.addWeeks(this.filter)
  }

  /** Those of the month in the filter, to choose from; null when they fail to come, or once another month is chosen. */
  getMonthWeek = async () => {
    const { month, weeks } = this.filter
    if (weeks.length > 0) return weeks
    const { result } = await waitFor(this.addWeeks(this.filter))
    return result && month === this.filter.month ? result.weeks : null
  }

  protected override clear() {
    super.clear()
    this.weeks = null
  }

  protected override addMissing(question: Question<Filter>) {
    if (question.filter.weeks.length > 0) return undefined
    return this.addWeeks(question.filter).then((answer) => answer.map((filter) => ({ ...question, filter: filter! })))
  }

  /** To the filter sheet too, where that waits for them. */
  private async addWeeks(filter: Filter) {
    const { month } = filter
    if (this.weeks?.month !== month) this.weeks = { month, answer: weeksOf(this, month, chosenTenantType()) }
    const answer = await this.weeks.answer
    if (!answer.succeeded && this.weeks?.month === month) this.weeks = null
    return answer.map((found): Filter => {
      const weeks = found ?? []
      const chosen = { weeks, week: this.chooseWeek(weeks) }
      if (this.filter.month === month && this.filter.weeks.length === 0) Object.assign(this.filter, chosen)
      return { ...filter, ...chosen }
    })
  }
}
