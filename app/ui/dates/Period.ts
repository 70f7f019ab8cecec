import { showErrorToast } from '../../core/pages/toast'
import type { DatePrecision } from './DateChoice'
import { defaultDateBounds, showDatePicker } from './showDatePicker'

/** A period that includes both ends. An open end is "". */
export interface Period {
  from: string
  to: string
}
export const anyTime: Period = { from: '', to: '' }

/**
 * Lets the user choose the first or the last date of a period. Resolves to undefined if the user leaves, or if the period would
 * end before it begins.
 */
export async function choosePeriodDate(period: Period, end: keyof Period, precision?: DatePrecision): Promise<Period | undefined> {
  const chosen = await showDatePicker({ precision, start: period[end], ...defaultDateBounds })
  if (chosen === undefined) return undefined
  const changed = { ...period, [end]: chosen }
  if (!changed.from || !changed.to || changed.from <= changed.to) return changed
  showErrorToast(end === 'from' ? '开始时间不能大于结束时间！' : '结束时间不能小于开始时间！')
  return undefined
}
