import { observable } from 'mobx'
import CalendarIcon from '~icons/ph/calendar-blank'
import { refuse } from '../../../../core/pages/toast'
import { showDatePicker, usualDates } from '../../../../ui/dates/showDatePicker'
import { showFilterDrawer } from '../../../../ui/sheets/showFilterDrawer'
import type { ChatRecordSearchController } from './ChatRecordSearchController'
import { type RecordFilter, recordKinds } from './RecordFilter'
import styles from './showRecordFilter.module.css'

type Bound = 'startMonth' | 'endMonth'

/** Lets the user choose kind and months. A kind counts from the search here, the months from the next search anywhere. */
export function showRecordFilter({ filter, search, resetFilter }: ChatRecordSearchController) {
  const drawer = observable({ typeIndex: filter.typeIndex, picking: null as Bound | null })
  const searchByFilter = () => {
    filter.typeIndex = drawer.typeIndex
    return search()
  }
  const monthButton = (label: string, bound: Bound) => (
    <button
      type="button"
      className={styles.month}
      aria-label={`${label} ${filter[bound]}`}
      data-picking={drawer.picking === bound || undefined}
      onClick={async () => {
        drawer.picking = bound
        await pickMonth(filter, bound)
        drawer.picking = null
      }}
    >
      {filter[bound]}
      <CalendarIcon />
    </button>
  )
  showFilterDrawer(
    { search: searchByFilter, reset: resetFilter },
    () => (
      <>
        <div className={styles.kinds}>
          {recordKinds.map(({ name }, index) => (
            <button key={name} type="button" aria-pressed={index === drawer.typeIndex} onClick={() => (drawer.typeIndex = index)}>
              {name}
            </button>
          ))}
        </div>
        <div className={styles.months}>
          {monthButton('开始月份', 'startMonth')}-{monthButton('结束月份', 'endMonth')}
        </div>
      </>
    ),
    { side: 'right' },
  )
}

async function pickMonth(filter: RecordFilter, bound: Bound) {
  const date = await showDatePicker({ precision: 'month', ...usualDates })
  if (!date) return
  const month = date.slice(0, 7)
  if (bound === 'startMonth' && month > filter.endMonth) return refuse('开始时间不能大于结束时间！')
  if (bound === 'endMonth' && month < filter.startMonth) return refuse('结束时间不能小于开始时间！')
  filter[bound] = month
}
