import { defaultDateBounds, showDatePicker } from '../../ui/dates/showDatePicker'
import type { ReportDatePrecision } from './dates'

/** Lets the user choose a day, month or year, beginning at `initialDay`. Resolves to undefined if the user cancels. */
export const chooseDate = (initialDay: string, precision: ReportDatePrecision, latestDate = defaultDateBounds.max) =>
  showDatePicker({ precision, start: initialDay, min: defaultDateBounds.min, max: latestDate })
