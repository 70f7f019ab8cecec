import { ChannelAgentDetailEntity } from '../../../../records/channelReports'
import type { Period } from '../../../../ui/dates/Period'
import { formatDay } from '../../dates'
import { ReportController } from '../frame/ReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface DetailFilter {
  days: Period
  status: PickerStatus | null
  keyword: string
}

interface DetailArgs {
  beginTime?: Date | string
  endTime?: Date | string
  /** True if the report includes all types of dealers. */
  isAll?: true
}

export class AgentDetailReportStatisticsController extends ReportController<
  DetailFilter,
  ChannelAgentDetailEntity,
  DetailArgs | undefined
> {
  readonly report = this.reportOf(ChannelAgentDetailEntity, '/appapi/channelAgent/dataList', {
    getParams: (query) => ({
      ...channelParams(query),
      beginTime: query.filter.days.from,
      endTime: query.filter.days.to,
      agentType: this.args?.isAll ? null : 2,
      order: query.order ?? 'saleAmount',
      searchKey: query.filter.keyword,
    }),
  })

  protected initialFilter() {
    return { days: { from: formatDay(this.args?.beginTime), to: formatDay(this.args?.endTime) }, status: null, keyword: '' }
  }

  protected clearedFilter() {
    return { days: { from: formatDay(), to: formatDay() }, status: null, keyword: '' }
  }
}
