import { buildTimeSelectItem } from './buildTimeSelectItem'
import { choosePeriodDate, type Period } from './Period'
import styles from './TimeRange.module.css'

interface TimeRangeProps {
  period: Period
  onChange: (period: Period) => void
  /** Places one field below the other. */
  isStacked?: boolean
}

/** Two fields for the start and the end of a period. */
export function TimeRange({ period, onChange, isStacked = false }: TimeRangeProps) {
  const drawField = (hintText: string, end: keyof Period) =>
    buildTimeSelectItem(hintText, period[end], async () => {
      const newPeriod = await choosePeriodDate(period, end)
      if (newPeriod) onChange(newPeriod)
    })
  return (
    <div className={isStacked ? styles.stacked : styles.range}>
      {drawField('开始时间', 'from')}
      {isStacked || '---'}
      {drawField('结束时间', 'to')}
    </div>
  )
}
