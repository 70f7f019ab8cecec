import { showDatePicker } from '../../ui/dates/showDatePicker'
import { dateOf, type Precision } from './dates'

const earliest = new Date(1990, 0, 1)
const usualLatest = new Date(2050, 11, 1)

/** Lets the user choose another day, month or year than the present choice. Answers nothing when they leave. */
export const chooseDate = (present: string, precision: Precision, latest = usualLatest) =>
  showDatePicker({ precision, start: dateOf(present), min: earliest, max: latest })
