import dayjs from 'dayjs'
import { showDatePicker } from '../../../ui/dates/showDatePicker'
import type { Chip } from './CardData'

const dayText = 'YYYY-MM-DD'

/** Days are kept as 2024-03-05, months and years as one of their days. */
export const today = () => dayjs().format(dayText)
export const monthStart = (day: string) => `${day.slice(0, 7)}-01`
export const dateOf = (day: string) => dayjs(day, dayText).toDate()

/** So much of a day is shown. */
const lengths = { year: 4, month: 7, day: 10 }
const bounds = { min: new Date(1990, 0, 1), max: new Date(2050, 11, 1) }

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
