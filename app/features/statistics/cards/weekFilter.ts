/*
 * Lets the user filter a card by a week of a month. `completeChoice` compares the choice with the
 * card's owner and loads weeks when there are none or when the tenant type differs. The month chip
 * clears the weeks to bring about such a load, and the week chip appears when the list is filled.
 * Chips never change a choice in place but return a copy.
 */
import type { RequestVisibility } from '../../../core/BaseController'
import type { WeekEntity } from '../../../records/warZone'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import { today } from '../dates'
import { findWeek, requestWeeks } from '../weeks'
import type { CardFilter, CardOwner, Chip } from './CardData'
import { dateChip } from './dateChip'

export interface WeekOfMonth {
  month: string
  weeks: WeekEntity[]
  /** Null until the weeks have loaded, or if the month has none. */
  week: WeekEntity | null
  /** The type of tenants that `weeks` were loaded for. */
  agentTenantType: number | null
}

const anyMonthChip = dateChip<WeekOfMonth>('月份', 'month', 'month')
const monthChip: Chip<WeekOfMonth> = {
  ...anyMonthChip,
  async choose(choice) {
    const chosen = await anyMonthChip.choose(choice)
    // Without emptying `weeks`, `completeChoice` would see a complete choice and keep the weeks of
    // the previous month.
    return chosen && { ...chosen, weeks: [], week: null }
  },
}
const weekChip: Chip<WeekOfMonth> = {
  name: '周',
  text: ({ week }) => week?.title ?? '',
  async choose(choice) {
    // The whole week travels with its name, so the picked option gives back the entity without a
    // search by title.
    const options = choice.weeks.map((week) => ({ name: week.title, week }))
    const chosen = await showPickerModal(options, { label: 'name', title: '请选择周' })
    return chosen && { ...choice, week: chosen.week }
  },
}

async function loadWeeks({ month, week }: WeekOfMonth, owner: CardOwner, visibility: RequestVisibility) {
  // Read once before the request, so the choice records the type that was asked for even if the
  // owner's type changes meanwhile.
  const { agentTenantType } = owner
  const response = await requestWeeks(owner, month, agentTenantType, visibility)
  return response.map((loadedWeeks): WeekOfMonth => {
    const weeks = loadedWeeks ?? []
    // After a change of month `week` is null, so the selection comes from `findWeek`. After a
    // change of tenant type the old week is looked up by its `start`.
    return { month, weeks, week: weeks.find(({ start }) => start === week?.start) ?? findWeek(weeks), agentTenantType }
  })
}

/** The selected week is kept when the weeks are reloaded, if it still exists. */
export const weekFilter: CardFilter<WeekOfMonth> = {
  getInitialChoice: () => ({ month: today(), weeks: [], week: null, agentTenantType: null }),
  chips: ({ weeks }) => (weeks.length > 0 ? [monthChip, weekChip] : [monthChip]),
  completeChoice: (choice, owner, visibility) => {
    const isComplete = choice.weeks.length > 0 && choice.agentTenantType === owner.agentTenantType
    // Undefined means that the choice can be used as it is, with nothing to wait for.
    return isComplete ? undefined : loadWeeks(choice, owner, visibility)
  },
}
