/*
 * Shows the results of channel managers for a month or one of its weeks, filtered by keyword,
 * status and a single manager. Besides the report itself the controller loads the list of
 * managers, which fills the option row and is kept for as long as the controller lives. The chosen
 * manager, like the other filters, is part of the filter object that `send` turns into request
 * parameters. `periodTable` lays out the answer.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { type PageRequestOptions, quietly } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import {
  ChannelManageEntity,
  type ChannelManageRows,
  ChannelManageStaffEntity,
  type ChannelManageStaffManager,
} from '../../../records/channelReports'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { buildGridColumnItem, type Cells } from './frame/buildGridColumnItem'
import { KeywordRow, MonthRow, OptionRow, type PickerStatus, StatusRow, staffStatuses, WeekRow } from './frame/filterRows'
import { periodTable } from './frame/periodTable'
import type { Question, Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { inMonth, periodParams, type WeekFilter, WeekReportController } from './frame/WeekReportController'

const managerColumns: GridHeading<Cells<ChannelManageRows>>[] = [buildGridColumnItem('姓名', 'nickName', 100)]

interface ManagerFilter extends WeekFilter {
  keyword: string
  status: PickerStatus | null
  manager: ChannelManageStaffManager | null
}

/**
 * Builds the whole filter, so clearing also drops the keyword, status and manager. Called without
 * a date it takes the present month.
 */
const inMonthOf = (date?: Date | string) => ({ ...inMonth(dayjs(date).format('YYYY-MM-01')), keyword: '', status: null, manager: null })

class ManageReportStatisticsController extends WeekReportController<ManagerFilter, ChannelManageEntity, Date | string | undefined> {
  /**
   * Null means that the list has not come yet. An empty list is an answer and is not asked for
   * again.
   */
  private managers: ChannelManageStaffManager[] | null = null

  override onInit() {
    super.onInit()
    // Asked for early so that the list may be there by the time the user opens the row. Nothing
    // waits for it, and the report loads regardless.
    void this.getChannelManage(quietly)
  }

  protected firstFilter() {
    return inMonthOf(this.args)
  }

  /** To the present month, whichever the report was opened with. */
  protected override clearedFilter() {
    return inMonthOf()
  }

  /** To choose from, asked for until they have come once. */
  getChannelManage = async (options?: PageRequestOptions<ChannelManageStaffEntity>) => {
    if (this.managers) return this.managers
    const { succeeded, result } = await this.getRequest(ChannelManageStaffEntity, '/appapi/channelStaff/loadUiData', options)
    // A failure leaves null in place, so the next call tries again. An answer without managers is
    // stored as an empty list.
    if (succeeded) this.managers = result?.manager ?? []
    return this.managers
  }

  /**
   * With no status chosen this report sends 1, where the dealer and region reports send null. Rows
   * are ordered by `monthRank` until the user sorts by a column.
   */
  protected send({ filter, pageNum, order, desc }: Question<ManagerFilter>, options: PageRequestOptions<ChannelManageEntity>) {
    const params = {
      ...periodParams(filter),
      pageNum,
      pageSize: '40',
      status: filter.status?.status ?? 1,
      desc,
      agentTenantType: chosenTenantType(),
      manage: filter.manager?.key ?? null,
      order: order ?? 'monthRank',
      searchKey: filter.keyword,
    }
    return this.getRequest(ChannelManageEntity, '/appapi/channelStaff/dataGather', { ...options, params })
  }
}

const tableOf = (shown: Shown<ManagerFilter, ChannelManageEntity>) => periodTable('nickName', managerColumns, shown)

export const ManageReportStatisticsPage = observer(function ManageReportStatisticsPage() {
  const controller = useController(ManageReportStatisticsController)
  // `filter` is the controller's own object, so what the rows below assign to it is what the next
  // `send` reads.
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <KeywordRow filter={filter} />
      <StatusRow filter={filter} options={staffStatuses} />
      <OptionRow
        label="请选择"
        options={() => controller.getChannelManage()}
        chosen={() => filter.manager}
        nameOf={({ value }) => value}
        onChoose={(manager) => {
          // The whole manager is kept because the row shows its `value` while the request needs
          // its `key`.
          filter.manager = manager
        }}
      />
    </>
  )
  return (
    <ReportPage controller={controller} title="渠道经理业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
})
