import { type BaseController, type RequestVisibility, withoutIndicator } from '../../core/BaseController'
import { list } from '../../records/mapping'
import { WeekEntity } from '../../records/warZone'

/** Loads the weeks of a month, which is given by one of its days. The back end decides how a month is divided. */
export const requestWeeks = (controller: BaseController<any>, date: string, agentTenantType: number, visibility: RequestVisibility = {}) =>
  controller.getRequest(list(WeekEntity), '/appapi/warzone/getMonthWeek', {
    params: { date, agentTenantType },
    ...visibility,
    ...withoutIndicator,
  })

/** Returns the week at this position, counted from 1, otherwise the current week, otherwise the first one. */
export const findWeek = (weeks: WeekEntity[], position: number | null = null): WeekEntity | null =>
  weeks[(position ?? 0) - 1] ?? weeks.find(({ currentWeek }) => currentWeek) ?? weeks[0] ?? null
