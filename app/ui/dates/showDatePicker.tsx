import dayjs from 'dayjs'
import { SheetHeader } from '../sheets/SheetHeader'
import { showSheet } from '../sheets/showSheet'
import { DateChoice, type DatePrecision } from './DateChoice'
import { DateWheels } from './DateWheels'

const kinds = {
  year: { title: '选择年份', format: 'YYYY-01-01' },
  month: { title: '选择月份', format: 'YYYY-MM-01' },
  day: { title: '选择日期', format: 'YYYY-MM-DD' },
  minute: { title: '选择时间', format: 'YYYY-MM-DD HH:mm:ss' },
}

/** Bounds for the dates of filters and reports. */
export const defaultDateBounds = { min: new Date(1990, 0, 1), max: new Date(2050, 11, 1) }

interface DatePickerOptions {
  precision?: DatePrecision
  /** The date that is selected at first, such as the previous result. Default: now. */
  start?: string | null
  min?: Date
  max?: Date
}

/**
 * Lets the user choose a date with wheels. Resolves to "2025-03-05", or with `precision: 'minute'` to "2025-03-05 09:07:03". For
 * a month or a year, this is its first day. Resolves to undefined if the user leaves.
 */
export function showDatePicker({
  precision = 'day',
  start,
  min = new Date(1970, 0, 1),
  max = new Date(2099, 0, 1),
}: DatePickerOptions = {}): Promise<string | undefined> {
  const { title, format } = kinds[precision]
  const choice = new DateChoice(precision, { start: start ? dayjs(start).toDate() : undefined, min, max })
  return showSheet<string>(
    (close) => (
      <>
        <SheetHeader
          title={title}
          cancel={{ text: '取消', onTap: () => close() }}
          sure={{ text: '确认', onTap: () => close(dayjs(choice.date).format(format)) }}
        />
        <DateWheels choice={choice} />
      </>
    ),
    { label: title },
  ).closed
}
