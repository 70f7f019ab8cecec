import CalendarIcon from '~icons/ph/calendar-blank'
import { buildTextField } from '../forms/buildTextField'
import styles from './buildTimeSelectItem.module.css'

/** A field that shows a date and calls `choose` when tapped. */
export const buildTimeSelectItem = (hintText: string, date: string, choose: () => Promise<unknown>) => (
  <div className={styles.field}>
    <CalendarIcon className={styles.icon} />
    {buildTextField(hintText, { value: date, onTap: choose, hasJianTou: false, style: { paddingLeft: 24 } })}
  </div>
)
