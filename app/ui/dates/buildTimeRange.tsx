import styles from './buildTimeRange.module.css'
import { buildTimeSelectItem } from './buildTimeSelectItem'

/** From when until when, in one row. */
export const buildTimeRange = (owner: { startTime: string; endTime: string }) => (
  <div className={styles.range}>
    {buildTimeSelectItem('开始时间', owner, 'startTime')}
    ---
    {buildTimeSelectItem('结束时间', owner, 'endTime')}
  </div>
)
