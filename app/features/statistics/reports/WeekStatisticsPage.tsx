import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { WarzoneMonthDataEntity, type WeekEntity } from '../../../records/warZone'
import { departmentColumns, departmentParams, departmentTable } from './departmentBoard'
import { MonthRow, WeekRow } from './frame/filterRows'
import type { Question, Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { inMonth, type WeekArgs, type WeekFilter, WeekReportController, weekAt } from './frame/WeekReportController'

class WeekStatisticsController extends WeekReportController<WeekFilter, WarzoneMonthDataEntity, WeekArgs | undefined> {
  protected firstFilter() {
    return inMonth(dayjs(this.args?.monthDate).format('YYYY-MM-01'))
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return weekAt(weeks, this.args?.weekDateIndex)
  }

  protected send({ filter, pageNum }: Question<WeekFilter>, options: PageRequestOptions<WarzoneMonthDataEntity>) {
    const params = departmentParams(filter.month, filter.week?.start ?? null, pageNum)
    return this.getRequest(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', { ...options, params })
  }
}

const columns = departmentColumns('周完成率')
const tableOf = ({ answer }: Shown<WeekFilter, WarzoneMonthDataEntity>) => departmentTable(columns, answer)
const titleOf = ({ month, week }: WeekFilter) => `合伙人${Number(month.slice(5, 7))}月${week ? `第${week.order}` : ''}周看板`

export const WeekStatisticsPage = observer(function WeekStatisticsPage() {
  const controller = useController(WeekStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
    </>
  )
  return <ReportPage controller={controller} title={titleOf} progress={({ schedule }) => schedule} table={tableOf} filters={filters} />
})
