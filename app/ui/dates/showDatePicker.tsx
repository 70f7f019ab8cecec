import dayjs from 'dayjs'
import { SheetHeader } from '../sheets/SheetHeader'
import { showSheet } from '../sheets/showSheet'
import { DateChoice, type Precision } from './DateChoice'
import { DateWheels } from './DateWheels'

const kinds = {
  year: { title: '选择年份', format: 'YYYY-01-01' },
  month: { title: '选择月份', format: 'YYYY-MM-01' },
  day: { title: '选择日期', format: 'YYYY-MM-DD' },
  minute: { title: '选择时间', format: 'YYYY-MM-DD HH:mm:ss' },
}

/** Between these lies whatever can be filtered or reported by date. */
export const usualDates = { min: new Date(1990, 0, 1), max: new Date(2050, 11, 1) }

interface DatePickerOptions {
  precision?: Precision
  /** What was chosen before, as it was answered; now, where that is nothing. */
  start?: string | null
  min?: Date
  max?: Date
}

/**
 * Lets the user turn the wheels to a day, to a minute of it, or only to a month or a year. Answers "2025-03-05" or
 * "2025-03-05 09:07:03", the first day of a month or a year, and nothing when the user leaves.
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
