import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import CalendarIcon from '~icons/ph/calendar-blank'
import { refuse } from '../../../../core/toast'
import { showDatePicker } from '../../../../ui/dates/showDatePicker'
import { showFilterDrawer } from '../../../../ui/sheets/showFilterDrawer'
import type { ChatRecordSearchController } from './ChatRecordSearchController'
import { type RecordFilter, recordKinds } from './RecordFilter'
import styles from './showRecordFilter.module.css'

/** Lets the user choose kind and months. A kind counts from the search here, the months from the next search anywhere. */
export function showRecordFilter(controller: ChatRecordSearchController) {
  const { filter, searchByFilter, resetFilter } = controller
  controller.drawerTypeIndex = filter.typeIndex
  const picking = observable({ bound: null as Bound | null })
  const pick = async (bound: Bound) => {
    picking.bound = bound
    await pickMonth(filter, bound)
    picking.bound = null
  }
  showFilterDrawer(
    { search: searchByFilter, reset: resetFilter },
    () => (
      <>
        <Kinds controller={controller} />
        <div className={styles.months}>
          <Month
            label="开始月份"
            month={filter.startMonth}
            isBeingPicked={picking.bound === 'startMonth'}
            onTap={() => pick('startMonth')}
          />
          -
          <Month label="结束月份" month={filter.endMonth} isBeingPicked={picking.bound === 'endMonth'} onTap={() => pick('endMonth')} />
        </div>
      </>
    ),
    { side: 'right' },
  )
}

type Bound = 'startMonth' | 'endMonth'

async function pickMonth(filter: RecordFilter, bound: Bound) {
  const date = await showDatePicker({ precision: 'month', min: new Date(1990, 0, 1), max: new Date(2050, 11, 1) })
  if (!date) return
  const month = date.slice(0, 7)
  if (bound === 'startMonth' && month > filter.endMonth) return refuse('开始时间不能大于结束时间！')
  if (bound === 'endMonth' && month < filter.startMonth) return refuse('结束时间不能小于开始时间！')
  filter[bound] = month
}

const Kinds = observer(function Kinds({ controller }: { controller: ChatRecordSearchController }) {
  return (
    <div className={styles.kinds}>
      {recordKinds.map(({ name }, index) => (
        <button
          key={name}
          type="button"
          aria-pressed={index === controller.drawerTypeIndex}
          onClick={() => {
            controller.drawerTypeIndex = index
          }}
        >
          {name}
        </button>
      ))}
    </div>
  )
})

interface MonthProps {
  label: string
  month: string
  isBeingPicked: boolean
  onTap: () => void
}

const Month = ({ label, month, isBeingPicked, onTap }: MonthProps) => (
  <button type="button" className={styles.month} aria-label={`${label} ${month}`} data-picking={isBeingPicked || undefined} onClick={onTap}>
    {month}
    <CalendarIcon />
  </button>
)
