import { showErrorToast } from '../../core/pages/toast'
import type { DatePrecision } from './DateChoice'
import { defaultDateBounds, showDatePicker } from './showDatePicker'

/** A period that includes both ends. An open end is "". */
export interface Period {
  from: string
  to: string
}
export const unlimitedPeriod: Period = { from: '', to: '' }

/**
 * Lets the user choose the first or the last date of a period. Resolves to undefined if the user leaves, or if the period would
 * end before it begins.
 */
export async function choosePeriodDate(period: Period, end: keyof Period, precision?: DatePrecision): Promise<Period | undefined> {
  const chosenDate = await showDatePicker({ precision, start: period[end], ...defaultDateBounds })
  if (chosenDate === undefined) return undefined
  const newPeriod = { ...period, [end]: chosenDate }
  if (!newPeriod.from || !newPeriod.to || newPeriod.from <= newPeriod.to) return newPeriod
  showErrorToast(end === 'from' ? '开始时间不能大于结束时间！' : '结束时间不能小于开始时间！')
  return undefined
}
