import { now } from '../../../../core/helpers/now'
import { ChannelAgentEntity } from '../../../../records/channelReports'
import type { WeekEntity } from '../../../../records/warZone'
import { formatDay } from '../../dates'
import { findWeek } from '../../weeks'
import { createMonthFilter, periodParams, type WeekArgs, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface DealerFilter extends WeekFilter {
  status: PickerStatus | null
  keyword: string
}

interface DealerArgs extends WeekArgs {
  /** True if the report includes all types of dealers. */
  isAll?: true
}

export class AgentReportStatisticsController extends WeekReportController<DealerFilter, ChannelAgentEntity, DealerArgs | undefined> {
  /** The month that the report shows first, given by one of its days. For the current month, this is today. */
  private get month() {
    const date = this.args?.monthDate
    return !date || now().isSame(date, 'month') ? formatDay() : formatDay(date)
  }

  readonly report = this.reportOf(ChannelAgentEntity, '/appapi/channelAgent/dataGather', {
    getParams: (query) => ({
      ...channelParams(query),
      ...periodParams(query.filter),
      agentType: this.args?.isAll ? null : 2,
      provinceCode: '',
      cityCode: '',
      searchKey: query.filter.keyword,
    }),
  })

  protected initialFilter() {
    return { ...createMonthFilter(this.month), status: null, keyword: '' }
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return findWeek(weeks, this.args?.weekDateIndex)
  }
}
