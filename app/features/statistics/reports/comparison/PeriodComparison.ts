import type { BaseController } from '../../../../core/BaseController'
import { now } from '../../../../core/helpers/now'
import { showErrorToast } from '../../../../core/pages/toast'
import type { RemoteValueByChoice } from '../../../../core/remoteValues/RemoteValueByChoice'
import { ChannelDirectCompareEntity } from '../../../../records/channelReports'
import { chosenTenantType } from '../../chosenTenantType'

export interface ComparisonKind {
  label: string
  /** Whether days or months are compared. */
  unit: 'day' | 'month'
  path: string
  /** The end of the heading, after the two periods. */
  suffix: string
}

/** Days such as 2024-05-07. A month is given by its first day. */
export interface Periods {
  first: string
  second: string
}

const dayFormats = { day: 'YYYY-MM-DD', month: 'YYYY-MM-01' }
const typeNumbers = { day: 1, month: 2 }
const samePeriodErrors = { day: '时间不能选择同一天', month: '时间不能选择同一个月' }

/** Compares two days or two months, at first the current one with the previous one. */
export class PeriodComparison {
  readonly source: RemoteValueByChoice<ChannelDirectCompareEntity, Periods>

  constructor(
    readonly kind: ComparisonKind,
    controller: BaseController,
  ) {
    const { unit, path } = kind
    const type = typeNumbers[unit]
    this.source = controller.remoteValueByChoice(ChannelDirectCompareEntity, path, {
      getInitialChoice: () => ({ first: now().subtract(1, unit).format(dayFormats[unit]), second: now().format(dayFormats[unit]) }),
      getParams: ({ first, second }) => ({ firstTime: first, secondTime: second, agentTenantType: chosenTenantType(), type }),
      isManual: true,
    })
  }

  choose(which: keyof Periods, date: string) {
    const { choice, choose } = this.source
    const otherPeriod = which === 'first' ? 'second' : 'first'
    return date === choice[otherPeriod] ? showErrorToast(samePeriodErrors[this.kind.unit]) : choose({ ...choice, [which]: date })
  }
}
