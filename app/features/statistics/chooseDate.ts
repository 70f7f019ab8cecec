import { showDatePicker, usualDates } from '../../ui/dates/showDatePicker'
import type { Precision } from './dates'

/** Lets the user choose another day, month or year than the present choice. Answers nothing when they leave. */
export const chooseDate = (present: string, precision: Precision, latest = usualDates.max) =>
  showDatePicker({ precision, start: present, min: usualDates.min, max: latest })
