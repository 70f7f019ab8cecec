import { useController } from '../../../../core/pages/NavigatorView'
import type { ChannelAgentDetailEntity, ChannelAgentDetailRows } from '../../../../records/channelReports'
import type { GridColumn } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'
import { DaysRows, KeywordRow } from '../frame/filterRows'
import { ReportPage } from '../frame/ReportPage'
import { countPages } from '../frame/ReportTable'
import { AgentDetailReportStatisticsController } from './AgentDetailReportStatisticsController'
import { pageSize } from './channelParams'
import { dealerStatuses, StatusRow } from './StatusRow'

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

const tableOf = ({ response: { records, total } }: { response: ChannelAgentDetailEntity }) => ({
  columns,
  rows: records ?? [],
  pages: countPages(total, pageSize),
})

/** Sales of each dealer within a range of days. */
export function AgentDetailReportStatisticsPage() {
  const controller = useController(AgentDetailReportStatisticsController)
  const { filter } = controller
  const filters = () => (
    <>
      <DaysRows filter={filter} />
      <StatusRow filter={filter} options={dealerStatuses} />
      <KeywordRow filter={filter} />
    </>
  )
  return <ReportPage controller={controller} title="经销商业绩明细报表" table={tableOf} filters={filters} />
}
