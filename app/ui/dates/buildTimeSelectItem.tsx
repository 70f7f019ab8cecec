import CalendarIcon from '~icons/ph/calendar-blank'
import { buildTextField } from '../forms/buildTextField'
import styles from './buildTimeSelectItem.module.css'
import { showDatePicker } from './showDatePicker'

type DateKey<Owner> = { [Key in keyof Owner]-?: Owner[Key] extends string ? Key : never }[keyof Owner]

/** A field that holds a date and opens the wheels to choose one: `buildTimeSelectItem('开始时间', filter, 'startTime')`. */
export function buildTimeSelectItem<Owner extends object>(hintText: string, owner: Owner, key: DateKey<Owner>) {
  const choose = async () => {
    const date = await showDatePicker()
    if (date) owner[key] = date as Owner[typeof key]
  }
  return (
    <div className={styles.field}>
      <CalendarIcon className={styles.icon} />
      {buildTextField(hintText, { value: owner[key] as string, onTap: choose, hasJianTou: false, style: { paddingLeft: 24 } })}
    </div>
  )
}
