import type { Manner } from '../../../../core/BaseController'
import { refuse } from '../../../../core/pages/toast'
import { ChannelAgentDetailEntity } from '../../../../records/channelReports'
import { dayOf } from '../../dates'
import { type Question, ReportController } from '../frame/ReportController'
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
  protected firstFilter() {
    return { beginTime: dayOf(this.args?.beginTime), endTime: dayOf(this.args?.endTime), status: null, keyword: '' }
  }

  protected clearedFilter() {
    return { beginTime: dayOf(), endTime: dayOf(), status: null, keyword: '' }
  }

  protected send(question: Question<DetailFilter>, options: Manner) {
    const { beginTime, endTime, keyword } = question.filter
    const params = {
      ...channelParams(question),
      beginTime,
      endTime,
      agentType: this.args?.isAll ? null : 2,
      order: question.order ?? 'saleAmount',
      searchKey: keyword,
    }
    return this.postRequest(ChannelAgentDetailEntity, '/appapi/channelAgent/dataList', { ...options, params })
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
