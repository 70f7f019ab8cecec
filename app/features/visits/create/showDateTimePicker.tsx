import { DatePickerView } from 'antd-mobile'
import dayjs from 'dayjs'
import { useState } from 'react'
import { SheetHeader } from '../../../ui/sheets/SheetHeader'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './showDateTimePicker.module.css'

const title = '选择时间'
const earliest = new Date(1970, 0, 1)
const latest = new Date(2099, 0, 1)
const units: Record<string, string> = { year: '年', month: '月', day: '日', hour: '时', minute: '分' }

/** Lets the user turn the wheels to a moment. Answers it as "2025-03-05 09:07:03", or nothing when the user leaves. */
export function showDateTimePicker(): Promise<string | undefined> {
  return showSheet<string>(
    (close) => <Wheels onCancel={() => close()} onSure={(moment) => close(dayjs(moment).format('YYYY-MM-DD HH:mm:ss'))} />,
    { label: title },
  ).closed
}

function Wheels({ onCancel, onSure }: { onCancel: () => void; onSure: (moment: Date) => void }) {
  const [moment, setMoment] = useState(() => new Date())
  return (
    <>
      <SheetHeader title={title} cancel={{ text: '取消', onTap: onCancel }} sure={{ text: '确认', onTap: () => onSure(moment) }} />
      <DatePickerView
        className={styles.wheels}
        precision="minute"
        value={moment}
        onChange={setMoment}
        min={earliest}
        max={latest}
        renderLabel={(type, value) => `${value}${units[type]}`}
        mouseWheel
      />
    </>
  )
}
