import { observable } from 'mobx'
import CalendarIcon from '~icons/ph/calendar-blank'
import { choosePeriodDate, type Period } from '../../../../ui/dates/Period'
import { showFilterDrawer } from '../../../../ui/sheets/showFilterDrawer'
import type { ChatRecordSearchController } from './ChatRecordSearchController'
import { recordKinds } from './RecordFilter'
import styles from './showRecordFilter.module.css'

/**
 * Lets the user choose a message type and months. If the drawer closes without a search, the next search uses the chosen months, but
 * not the chosen type.
 */
export function showRecordFilter({ results: { filter, search, reset } }: ChatRecordSearchController) {
  const drawerState = observable({ typeIndex: filter.typeIndex, picking: null as keyof Period | null })
  const searchByFilter = () => {
    filter.typeIndex = drawerState.typeIndex
    return search()
  }
  const monthText = (end: keyof Period) => filter.months[end].slice(0, 7)
  const monthButton = (label: string, end: keyof Period) => (
    <button
      type="button"
      className={styles.month}
      aria-label={`${label} ${monthText(end)}`}
      data-picking={drawerState.picking === end || undefined}
      onClick={async () => {
        drawerState.picking = end
        filter.months = (await choosePeriodDate(filter.months, end, 'month')) ?? filter.months
        drawerState.picking = null
      }}
    >
      {monthText(end)}
      <CalendarIcon />
    </button>
  )
  showFilterDrawer(
    { search: searchByFilter, reset },
    () => (
      <>
        <div className={styles.kinds}>
          {recordKinds.map(({ name }, index) => (
            <button key={name} type="button" aria-pressed={index === drawerState.typeIndex} onClick={() => (drawerState.typeIndex = index)}>
              {name}
            </button>
          ))}
        </div>
        <div className={styles.months}>
          {monthButton('开始月份', 'from')}-{monthButton('结束月份', 'to')}
        </div>
      </>
    ),
    { side: 'right' },
  )
}
