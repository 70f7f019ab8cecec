import { defaultDateBounds, showDatePicker } from '../../ui/dates/showDatePicker'
import type { Precision } from './dates'

/** Lets the user choose a day, month or year, beginning at `present`. Resolves to undefined if the user cancels. */
export const chooseDate = (present: string, precision: Precision, latest = defaultDateBounds.max) =>
  showDatePicker({ precision, start: present, min: defaultDateBounds.min, max: latest })
