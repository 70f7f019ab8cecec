/*
 * Shows the results of dealers for a month or one of its weeks. The page can be opened with a
 * month and the index of a week, which the controller uses for the first filter and the first
 * selected week. From then on the filter rows change the filter, and `send` combines it with the
 * page, the sort order and the tenant type. The heading columns defined here go to `periodTable`
 * together with the answer.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { ChannelAgentEntity, type ChannelAgentRows } from '../../../records/channelReports'
import type { WeekEntity } from '../../../records/warZone'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { buildGridColumnItem, type Cells } from './frame/buildGridColumnItem'
import { dealerStatuses, KeywordRow, MonthRow, type PickerStatus, StatusRow, WeekRow } from './frame/filterRows'
import { periodTable } from './frame/periodTable'
import type { Question, Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { inMonth, periodParams, type WeekArgs, type WeekFilter, WeekReportController, weekAt } from './frame/WeekReportController'

type Dealer = Cells<ChannelAgentRows>

const sort = true

const dealerColumns: GridHeading<Dealer>[] = [
  buildGridColumnItem('名称', 'agentName', 120),
  buildGridColumnItem('负责人', 'principalName', 60),
  buildGridColumnItem('类型', 'tag', 60, { sort }),
  buildGridColumnItem('状态', 'status', 60, { sort }),
  buildGridColumnItem('所属大区', 'regionName', 80, { sort }),
  buildGridColumnItem('所在地', 'location', 100, { sort }),
  buildGridColumnItem('渠道经理', 'channelManager', 80, { sort }),
]

interface DealerFilter extends WeekFilter {
  /**
   * Null while no status is chosen; the request then carries null.
   */
  status: PickerStatus | null
  keyword: string
}

interface DealerArgs extends WeekArgs {
  /** Every kind of dealer. */
  isAll?: true
}

class AgentReportStatisticsController extends WeekReportController<DealerFilter, ChannelAgentEntity, DealerArgs | undefined> {
  /** The present month is asked for by today. */
  private get month() {
    // Without `monthDate` this is the present month. If today is 2024-05-20, an argument of
    // 2024-05-01 gives 2024-05-20, while 2024-04-01 is in another month and stays 2024-04-01.
    const date = dayjs(this.args?.monthDate)
    return (date.isSame(dayjs(), 'month') ? dayjs() : date).format('YYYY-MM-DD')
  }

  protected firstFilter() {
    return { ...inMonth(this.month), status: null, keyword: '' }
  }

  /**
   * Replaces the base class's choice of a week, so that the report can open on the week given by
   * the caller's index.
   */
  protected override chooseWeek(weeks: WeekEntity[]) {
    return weekAt(weeks, this.args?.weekDateIndex)
  }

  /**
   * Unlike the filter, `isAll` is fixed when the page is opened, so no filter row can change
   * `agentType`. `order` is passed on as it is, without a default column.
   */
  protected send({ filter, pageNum, order, desc }: Question<DealerFilter>, options: PageRequestOptions<ChannelAgentEntity>) {
    const params = {
      ...periodParams(filter),
      pageNum,
      agentType: this.args?.isAll ? null : 2,
      pageSize: '40',
      order,
      status: filter.status?.status ?? null,
      provinceCode: '',
      searchKey: filter.keyword,
      cityCode: '',
      desc,
      agentTenantType: chosenTenantType(),
    }
    return this.postRequest(ChannelAgentEntity, '/appapi/channelAgent/dataGather', { ...options, params })
  }
}

const tableOf = (shown: Shown<DealerFilter, ChannelAgentEntity>) => periodTable('agentName', dealerColumns, shown)

export const AgentReportStatisticsPage = observer(function AgentReportStatisticsPage() {
  const controller = useController(AgentReportStatisticsController)
  // Both functions are handed on without the controller, so they must keep working when called
  // without it as `this`.
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <StatusRow filter={filter} options={dealerStatuses} />
      <KeywordRow filter={filter} />
    </>
  )
  return (
    <ReportPage controller={controller} title="经销商业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
})
