/*
 * Lets the user pick a month and then one of its weeks for a statistics card. A choice starts with
 * today and no weeks; `complete` asks the back end for the weeks and settles which one is
 * selected. Choosing another month empties `weeks`, and that emptiness is what makes `complete`
 * ask again. The week chip is offered once there are weeks to pick from.
 */
import { inBackground } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { WeekEntity } from '../../../records/warZone'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import { today } from '../dates'
import type { Chip, Choosing } from './CardData'
import { dateChip } from './dateChip'

export interface WeekOfMonth {
  month: string
  weeks: WeekEntity[]
  /** None until the month's weeks are there, or when it has none. */
  week: WeekEntity | null
  /** For whom the weeks were asked for. */
  agentTenantType: number | null
}

const anyMonthChip = dateChip<WeekOfMonth>('月份', 'month', 'month')
const monthChip: Chip<WeekOfMonth> = {
  ...anyMonthChip,
  async choose(choice) {
    const chosen = await anyMonthChip.choose(choice)
    // The old weeks belong to the old month. If they stayed, `complete` would take the choice as
    // finished and ask for nothing.
    return chosen && { ...chosen, weeks: [], week: null }
  },
}
const weekChip: Chip<WeekOfMonth> = {
  name: '周',
  text: ({ week }) => week?.title ?? '',
  async choose(choice) {
    const options = choice.weeks.map((week) => ({ name: week.title, week }))
    const chosen = await showPickerModal(options, { selectPickerType: 'intendedCustomers', title: '请选择周' })
    return chosen && { ...choice, week: chosen.week }
  },
}

/** The back end cuts a month into weeks. A chosen week stays as long as the month has it. */
export const choosingWeek: Choosing<WeekOfMonth> = {
  start: () => ({ month: today(), weeks: [], week: null, agentTenantType: null }),
  chips: ({ weeks }) => (weeks.length > 0 ? [monthChip, weekChip] : [monthChip]),
  async complete(choice, owner, options) {
    const { month, week } = choice
    const { agentTenantType } = owner
    // Weeks loaded for another tenant type are asked for again, even if the month is unchanged.
    if (choice.weeks.length > 0 && choice.agentTenantType === agentTenantType) return choice
    const { succeeded, result } = await owner.getRequest(list(WeekEntity), '/appapi/warzone/getMonthWeek', {
      ...options,
      params: { date: month, agentTenantType },
      ...inBackground,
    })
    // Undefined stands for a failed request, whereas a month without weeks gives a choice whose
    // `week` is null.
    if (!succeeded) return undefined
    const weeks = result ?? []
    // Weeks are matched by `start` because a reload brings new objects. Failing that, the current
    // week is taken, then the first, then null.
    const chosen = weeks.find(({ start }) => start === week?.start) ?? weeks.find(({ currentWeek }) => currentWeek) ?? weeks[0] ?? null
    return { month, weeks, week: chosen, agentTenantType }
  },
}
