import dayjs from 'dayjs'
import { SheetHeader } from '../sheets/SheetHeader'
import { showSheet } from '../sheets/showSheet'
import { DateChoice, type Precision } from './DateChoice'
import { DateWheels } from './DateWheels'

const kinds = {
  day: { title: '选择日期', format: 'YYYY-MM-DD' },
  minute: { title: '选择时间', format: 'YYYY-MM-DD HH:mm:ss' },
}
const bounds = { min: new Date(1970, 0, 1), max: new Date(2099, 0, 1) }

/**
 * Lets the user turn the wheels to a day, or to a minute of it. Answers "2025-03-05" or "2025-03-05 09:07:03", and nothing
 * when the user leaves.
 */
export function showDatePicker({ precision = 'day' }: { precision?: Precision } = {}): Promise<string | undefined> {
  const { title, format } = kinds[precision]
  const choice = new DateChoice(precision, bounds)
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
