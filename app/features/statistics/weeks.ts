import { type BaseController, inBackground, type Manner } from '../../core/BaseController'
import { list } from '../../records/mapping'
import { WeekEntity } from '../../records/warZone'

/** The back end cuts a month, which is named by one of its days, into weeks. */
export const weeksOf = (controller: BaseController<any>, date: string, agentTenantType: number, manner: Manner = {}) =>
  controller.getRequest(list(WeekEntity), '/appapi/warzone/getMonthWeek', { params: { date, agentTenantType }, ...manner, ...inBackground })

/** The week at a place counted from 1, else the present one, else the first. */
export const weekAt = (weeks: WeekEntity[], place: number | null = null): WeekEntity | null =>
  weeks[(place ?? 0) - 1] ?? weeks.find(({ currentWeek }) => currentWeek) ?? weeks[0] ?? null
