import { DatePickerView } from 'antd-mobile'
import dayjs from 'dayjs'
import { useState } from 'react'
import styles from '../sheets/PickerModal.module.css'
import { SheetHeader } from '../sheets/SheetHeader'
import { showSheet } from '../sheets/showSheet'

const kinds = {
  day: { title: '选择日期', format: 'YYYY-MM-DD' },
  minute: { title: '选择时间', format: 'YYYY-MM-DD HH:mm:ss' },
}
type Precision = keyof typeof kinds

const earliest = new Date(1970, 0, 1)
const latest = new Date(2099, 0, 1)
const units: Record<string, string> = { year: '年', month: '月', day: '日', hour: '时', minute: '分' }

/**
 * Lets the user turn the wheels to a day, or to a minute of it. Answers "2025-03-05" or "2025-03-05 09:07:03", and nothing
 * when the user leaves.
 */
export function showDatePicker({ precision = 'day' }: { precision?: Precision } = {}): Promise<string | undefined> {
  const { title, format } = kinds[precision]
  return showSheet<string>(
    (close) => <Wheels precision={precision} onCancel={() => close()} onSure={(date) => close(dayjs(date).format(format))} />,
    { label: title },
  ).closed
}

interface WheelsProps {
  precision: Precision
  onCancel: () => void
  onSure: (date: Date) => void
}

function Wheels({ precision, onCancel, onSure }: WheelsProps) {
  const [date, setDate] = useState(() => new Date())
  return (
    <>
      <SheetHeader
        title={kinds[precision].title}
        cancel={{ text: '取消', onTap: onCancel }}
        sure={{ text: '确认', onTap: () => onSure(date) }}
      />
      <DatePickerView
        className={styles.wheel}
        precision={precision}
        value={date}
        onChange={setDate}
        min={earliest}
        max={latest}
        renderLabel={(type, value) => `${value}${units[type]}`}
        mouseWheel
      />
    </>
  )
}
