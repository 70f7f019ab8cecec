/*
 * Builds a chip that shows and changes one date field of a choice, cut to the precision.
 */
import { chooseDate } from '../chooseDate'
import { dateText, type ReportDatePrecision } from '../dates'
import type { Chip } from './CardData'

/** A chip to choose a day, a month or a year. */
export function dateChip<Choice extends object>(name: string, precision: ReportDatePrecision, field: keyof Choice): Chip<Choice> {
  // The cast is unchecked: `field` must name a property that holds a day as text.
  const dayOf = (choice: Choice) => choice[field] as string
  return {
    name,
    text: (choice) => dateText(dayOf(choice), precision),
    async choose(choice) {
      const day = await chooseDate(dayOf(choice), precision)
      return day === undefined ? undefined : { ...choice, [field]: day }
    },
  }
}
