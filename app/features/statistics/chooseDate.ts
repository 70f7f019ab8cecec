import { defaultDateBounds, showDatePicker } from '../../ui/dates/showDatePicker'
import type { ReportDatePrecision } from './dates'

/** Lets the user choose a day, month or year, beginning at `present`. Resolves to undefined if the user cancels. */
export const chooseDate = (present: string, precision: ReportDatePrecision, latest = defaultDateBounds.max) =>
  showDatePicker({ precision, start: present, min: defaultDateBounds.min, max: latest })
