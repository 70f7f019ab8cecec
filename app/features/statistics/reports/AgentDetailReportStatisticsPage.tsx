/*
 * Shows the results of single dealers over a range of days, in a table that can be sorted, paged
 * and filtered. The controller holds the filter, which the rows above the table edit, and `send`
 * turns it into a request together with the page and sort order. `tableOf` then makes rows and
 * pages out of the answer. The two date choosers keep the range in order, so `send` does not check
 * it again.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { refuse } from '../../../core/toast'
import { ChannelAgentDetailEntity, type ChannelAgentDetailRows } from '../../../records/channelReports'
import type { GridColumn } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { buildGridColumnItem } from './frame/buildGridColumnItem'
import { DayRow, dealerStatuses, KeywordRow, type PickerStatus, StatusRow } from './frame/filterRows'
import { type Question, ReportController, type Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { pagesOf } from './frame/ReportTable'

const sort = true

const columns: GridColumn<ChannelAgentDetailRows>[] = [
  buildGridColumnItem('名称', 'agentName', 120),
  buildGridColumnItem('负责人', 'principalName', 60),
  buildGridColumnItem('类型', 'tag', 60, { sort }),
  buildGridColumnItem('状态', 'status', 60, { sort }),
  buildGridColumnItem('所在地', 'location', 100, { sort }),
  buildGridColumnItem('渠道经理', 'channelManager', 80, { sort }),
  buildGridColumnItem('VIP户数', 'userCount', 80, { sort }),
  buildGridColumnItem('VIP年数', 'yearCount', 80, { sort }),
  buildGridColumnItem('提单金额', 'billAmount', 80, { sort }),
  buildGridColumnItem('销售金额', 'saleAmount', 80, { sort }),
]

interface DetailFilter {
  /** Each as 2024-05-07. */
  beginTime: string
  endTime: string
  /**
   * Null while no status is chosen, and sent as null too.
   */
  status: PickerStatus | null
  keyword: string
}

interface DetailArgs {
  beginTime?: Date | string
  endTime?: Date | string
  /** Every kind of dealer. */
  isAll?: true
}

/**
 * A missing date gives today, since dayjs reads undefined as the present moment.
 */
const dayOf = (date?: Date | string) => dayjs(date).format('YYYY-MM-DD')

class AgentDetailReportStatisticsController extends ReportController<DetailFilter, ChannelAgentDetailEntity, DetailArgs | undefined> {
  protected firstFilter() {
    return { beginTime: dayOf(this.args?.beginTime), endTime: dayOf(this.args?.endTime), status: null, keyword: '' }
  }

  protected clearedFilter() {
    // Clearing leads to today alone, even if the report was opened with other dates.
    return { beginTime: dayOf(), endTime: dayOf(), status: null, keyword: '' }
  }

  /**
   * Until a column is chosen for sorting, the rows are ordered by `saleAmount`. The tenant type is
   * read anew for each request, so it is not part of the filter.
   */
  protected send({ filter, pageNum, order, desc }: Question<DetailFilter>, options: PageRequestOptions<ChannelAgentDetailEntity>) {
    const params = {
      beginTime: filter.beginTime,
      endTime: filter.endTime,
      desc,
      pageNum,
      pageSize: '40',
      agentType: this.args?.isAll ? null : 2,
      order: order ?? 'saleAmount',
      status: filter.status?.status ?? null,
      searchKey: filter.keyword,
      agentTenantType: chosenTenantType(),
    }
    return this.postRequest(ChannelAgentDetailEntity, '/appapi/channelAgent/dataList', { ...options, params })
  }

  /**
   * An arrow function, because the page takes it off the controller and passes it on without its
   * `this`.
   */
  chooseBeginTime = (day: string) => {
    // Days as YYYY-MM-DD sort as text. With a range from 2024-05-01 to 2024-05-07, a beginning on
    // 2024-05-10 is refused and the filter stays as it was; the end has to be moved first.
    if (day > this.filter.endTime) return refuse('开始时间不能大于结束时间！')
    this.filter.beginTime = day
  }

  chooseEndTime = (day: string) => {
    // An end equal to the beginning is allowed and gives a range of one day.
    if (day < this.filter.beginTime) return refuse('结束时间不能小于开始时间！')
    this.filter.endTime = day
  }
}

const tableOf = ({ answer: { records, total } }: Shown<DetailFilter, ChannelAgentDetailEntity>) => ({
  columns,
  rows: records ?? [],
  pages: pagesOf(total),
})

export const AgentDetailReportStatisticsPage = observer(function AgentDetailReportStatisticsPage() {
  const controller = useController(AgentDetailReportStatisticsController)
  const { filter, chooseBeginTime, chooseEndTime } = controller
  const filters = (
    <>
      <DayRow label="开始日期" day={() => filter.beginTime} onChoose={chooseBeginTime} />
      <DayRow label="结束日期" day={() => filter.endTime} onChoose={chooseEndTime} />
      <StatusRow filter={filter} options={dealerStatuses} />
      <KeywordRow filter={filter} />
    </>
  )
  return <ReportPage controller={controller} title="经销商业绩明细报表" table={tableOf} filters={filters} />
})
