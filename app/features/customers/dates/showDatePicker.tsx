import { DatePickerView } from 'antd-mobile'
import dayjs from 'dayjs'
import { useState } from 'react'
import { SheetHeader } from '../../../ui/sheets/SheetHeader'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './DatePicker.module.css'

const title = '选择日期'
const earliest = new Date(1970, 0, 1)
const latest = new Date(2099, 0, 1)
const units: Record<string, string> = { year: '年', month: '月', day: '日' }

/** Lets the user turn the wheels to a day. Answers it as "2024-03-05", or nothing when the user leaves. */
export function showDatePicker(): Promise<string | undefined> {
  return showSheet<string>((close) => <DateWheels onCancel={() => close()} onSure={(date) => close(dayjs(date).format('YYYY-MM-DD'))} />, {
    label: title,
  }).closed
}

function DateWheels({ onCancel, onSure }: { onCancel: () => void; onSure: (date: Date) => void }) {
  const [date, setDate] = useState(() => new Date())
  return (
    <>
      <SheetHeader title={title} cancel={{ text: '取消', onTap: onCancel }} sure={{ text: '确认', onTap: () => onSure(date) }} />
      <DatePickerView
        className={styles.wheels}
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
