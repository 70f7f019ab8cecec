import { observer } from 'mobx-react-lite'
import { FilterButtons } from '../../../../ui/buttons/FilterButtons'
import { TimeRange } from '../../../../ui/dates/TimeRange'
import { showSheet } from '../../../../ui/sheets/showSheet'
import type { ExternalTaskController } from './ExternalTaskController'

type Visits = ExternalTaskController['visits']

/** Filters visits by date. The range is kept even if the user closes the sheet without "确定". */
export function showDateRangeSheet(visits: Visits) {
  showSheet((close) => <DateRange visits={visits} onLeave={close} />, { label: '按时间筛选' })
}

const DateRange = observer(function DateRange({ visits, onLeave }: { visits: Visits; onLeave: () => void }) {
  return (
    <>
      <div style={{ padding: '24px var(--gap-large) 14px' }}>
        <TimeRange period={visits.filter.time} onChange={(time) => (visits.filter.time = time)} />
      </div>
      <FilterButtons list={visits} onLeave={onLeave} />
    </>
  )
})
