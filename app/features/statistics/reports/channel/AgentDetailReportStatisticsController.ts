import { refuse } from '../../../../core/pages/toast'
import { ChannelAgentDetailEntity } from '../../../../records/channelReports'
import { dayOf } from '../../dates'
import { ReportController } from '../frame/ReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface DetailFilter {
  beginTime: string
  endTime: string
  status: PickerStatus | null
  keyword: string
}

interface DetailArgs {
  beginTime?: Date | string
  endTime?: Date | string
  /** Every kind of dealer. */
  isAll?: true
}

export class AgentDetailReportStatisticsController extends ReportController<
  DetailFilter,
  ChannelAgentDetailEntity,
  DetailArgs | undefined
> {
  readonly report = this.reportOf(ChannelAgentDetailEntity, '/appapi/channelAgent/dataList', {
    by: (question) => ({
      ...channelParams(question),
      beginTime: question.filter.beginTime,
      endTime: question.filter.endTime,
      agentType: this.args?.isAll ? null : 2,
      order: question.order ?? 'saleAmount',
      searchKey: question.filter.keyword,
    }),
  })

  protected firstFilter() {
    return { beginTime: dayOf(this.args?.beginTime), endTime: dayOf(this.args?.endTime), status: null, keyword: '' }
  }

  protected clearedFilter() {
    return { beginTime: dayOf(), endTime: dayOf(), status: null, keyword: '' }
  }

  chooseBeginTime = (day: string) => {
    if (day > this.filter.endTime) return refuse('开始时间不能大于结束时间！')
    this.filter.beginTime = day
  }

  chooseEndTime = (day: string) => {
    if (day < this.filter.beginTime) return refuse('结束时间不能小于开始时间！')
    this.filter.endTime = day
  }
}
