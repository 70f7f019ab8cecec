import { showDatePicker } from '../../../ui/dates/showDatePicker'
import { bounds, dateOf } from '../dates'
import type { Chip } from './CardData'

/** So much of a day is shown. */
const lengths = { year: 4, month: 7, day: 10 }

/** One day of a choice, or its month or year alone. */
export function dateChip<Choice extends object>(name: string, precision: keyof typeof lengths, field: keyof Choice): Chip<Choice> {
  const dayOf = (choice: Choice) => choice[field] as string
  return {
    name,
    text: (choice) => dayOf(choice).slice(0, lengths[precision]),
    async choose(choice) {
      const day = await showDatePicker({ precision, start: dateOf(dayOf(choice)), ...bounds })
      return day === undefined ? undefined : { ...choice, [field]: day }
    },
  }
}
