import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Wheel } from '../wheel/Wheel'
import type { DateChoice, DateColumn } from './DateChoice'
import styles from './DateWheels.module.css'

/** A wheel for each part of a date. */
export const DateWheels = observer(function DateWheels({ choice }: { choice: DateChoice }) {
  return (
    <div className={styles.wheels}>
      {choice.columns.map((column, index) => (
        <NumberWheel key={column.unit} {...column} onChange={(value) => choice.turn(index, value)} />
      ))}
    </div>
  )
})

function NumberWheel({ unit, first, last, value, onChange }: DateColumn & { onChange: (value: number) => void }) {
  const options = useMemo(() => Array.from({ length: last - first + 1 }, (_, index) => `${first + index}${unit}`), [first, last, unit])
  return <Wheel label={unit} options={options} index={value - first} onChange={(index) => onChange(first + index)} />
}
