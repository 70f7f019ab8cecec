/*
 * Shows results by region for a month or one of its weeks. The page's argument is a date within
 * the month to open with, and both the first and the cleared filter are derived from it. `send`
 * adds the page, sort order and tenant type to the period, and `periodTable` lays out the answer
 * behind the two region columns. The filter rows write to the same filter object that `send`
 * reads.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { ChannelRegionEntity, type ChannelRegionRows } from '../../../records/channelReports'
import { decimalText } from '../../../records/mapping'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { buildGridColumnItem, type Cells } from './frame/buildGridColumnItem'
import { MonthRow, type PickerStatus, StatusRow, staffStatuses, WeekRow } from './frame/filterRows'
import { periodTable } from './frame/periodTable'
import type { Question, Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { inMonth, periodParams, type WeekFilter, WeekReportController } from './frame/WeekReportController'

const regionColumns: GridHeading<Cells<ChannelRegionRows>>[] = [
  buildGridColumnItem('大区名称', 'regionName', 65),
  buildGridColumnItem('大区总', 'channelDirector', 100),
]

interface RegionFilter extends WeekFilter {
  status: PickerStatus | null
}

class DirectorReportStatisticsController extends WeekReportController<RegionFilter, ChannelRegionEntity, Date | string | undefined> {
  private get month() {
    // Any day of the month will do: 2024-05-17 becomes 2024-05-01. Without an argument it is the
    // present month.
    return inMonth(dayjs(this.args).format('YYYY-MM-01'))
  }

  protected firstFilter() {
    // Starts with no status chosen, which is sent as null.
    return { ...this.month, status: null }
  }

  /** The status stays. */
  protected override clearedFilter() {
    // Leaving `status` out is what keeps it; adding it here as null would reset it. The month goes
    // back to the one the report was opened with, not to the present one.
    return this.month
  }

  /**
   * The back end does the sorting and paging, so a new order or page means a new request.
   */
  protected send({ filter, pageNum, order, desc }: Question<RegionFilter>, options: PageRequestOptions<ChannelRegionEntity>) {
    const params = {
      ...periodParams(filter),
      pageNum,
      pageSize: '40',
      order,
      desc,
      agentTenantType: chosenTenantType(),
      status: filter.status?.status ?? null,
    }
    return this.postRequest(ChannelRegionEntity, '/appapi/channelRegion/dataGather', { ...options, params })
  }
}

/**
 * `decimalText` is handed over as the formatter for this report; the others built on `periodTable`
 * in this folder, for dealers and managers, pass none.
 */
const tableOf = (shown: Shown<RegionFilter, ChannelRegionEntity>) => periodTable('regionName', regionColumns, shown, decimalText)

export const DirectorReportStatisticsPage = observer(function DirectorReportStatisticsPage() {
  const controller = useController(DirectorReportStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <StatusRow filter={filter} options={staffStatuses} />
    </>
  )
  return (
    <ReportPage controller={controller} title="大区总监业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
})
