import styles from './buildTimeRange.module.css'
import { buildTimeSelectItem } from './buildTimeSelectItem'
import { choosePeriodEnd, type Period } from './Period'

/** From when until when, side by side or one below the other. */
export function buildTimeRange(period: Period, onChange: (period: Period) => void, { isStacked = false } = {}) {
  const item = (hintText: string, end: keyof Period) =>
    buildTimeSelectItem(hintText, period[end], async () => {
      const changed = await choosePeriodEnd(period, end)
      if (changed) onChange(changed)
    })
  return (
    <div className={isStacked ? styles.stacked : styles.range}>
      {item('开始时间', 'from')}
      {isStacked || '---'}
      {item('结束时间', 'to')}
    </div>
  )
}
