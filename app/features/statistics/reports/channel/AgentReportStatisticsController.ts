import dayjs from 'dayjs'
import type { Manner } from '../../../../core/BaseController'
import { ChannelAgentEntity } from '../../../../records/channelReports'
import type { WeekEntity } from '../../../../records/warZone'
import { dayOf } from '../../dates'
import type { Question } from '../frame/ReportController'
import { inMonth, periodParams, type WeekArgs, type WeekFilter, WeekReportController, weekAt } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface DealerFilter extends WeekFilter {
  status: PickerStatus | null
  keyword: string
}

interface DealerArgs extends WeekArgs {
  /** Every kind of dealer. */
  isAll?: true
}

export class AgentReportStatisticsController extends WeekReportController<DealerFilter, ChannelAgentEntity, DealerArgs | undefined> {
  /** The present month is asked for by today. */
  private get month() {
    const date = this.args?.monthDate
    return dayjs(date).isSame(dayjs(), 'month') ? dayOf() : dayOf(date)
  }

  protected firstFilter() {
    return { ...inMonth(this.month), status: null, keyword: '' }
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return weekAt(weeks, this.args?.weekDateIndex)
  }

  protected send(question: Question<DealerFilter>, options: Manner) {
    const { filter } = question
    const params = {
      ...channelParams(question),
      ...periodParams(filter),
      agentType: this.args?.isAll ? null : 2,
      provinceCode: '',
      cityCode: '',
      searchKey: filter.keyword,
    }
    return this.postRequest(ChannelAgentEntity, '/appapi/channelAgent/dataGather', { ...options, params })
  }
}
