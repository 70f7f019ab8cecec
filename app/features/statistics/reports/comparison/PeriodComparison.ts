import dayjs from 'dayjs'
import { observable, observableRef } from 'mobx'
import type { BaseController, Manner } from '../../../../core/BaseController'
import { refuse } from '../../../../core/pages/toast'
import { ChannelDirectCompareEntity } from '../../../../records/channelReports'
import { chosenTenantType } from '../../chosenTenantType'

export interface ComparisonKind {
  label: string
  /** What it compares. */
  unit: 'day' | 'month'
  path: string
  /** After the two periods in the heading. */
  suffix: string
}

/** Each a day as 2024-05-07, or the first one of a month. */
export interface Periods {
  first: string
  second: string
}

const formats = { day: 'YYYY-MM-DD', month: 'YYYY-MM-01' }
const types = { day: 1, month: 2 }
const sameRefusals = { day: '时间不能选择同一天', month: '时间不能选择同一个月' }

/** Two days or two months side by side: what the user has chosen, and what the back end last told of it. */
export class PeriodComparison {
  @observableRef accessor periods: Periods
  @observableRef accessor shown: { periods: Periods; answer: ChannelDirectCompareEntity } | null = null
  /** There is nothing to show, and nothing on its way. */
  @observable accessor hasFailed = false
  private lastAsked = 0

  /** It begins with the present period and the one before. */
  constructor(
    readonly kind: ComparisonKind,
    private readonly controller: BaseController,
  ) {
    const { unit } = kind
    this.periods = { first: dayjs().subtract(1, unit).format(formats[unit]), second: dayjs().format(formats[unit]) }
  }

  choose(which: keyof Periods, date: string) {
    const other = which === 'first' ? 'second' : 'first'
    if (date === this.periods[other]) return refuse(sameRefusals[this.kind.unit])
    this.periods = { ...this.periods, [which]: date }
    return this.load()
  }

  /** Answers false when it failed. An answer that a later question has overtaken is dropped, and a failure leaves what is shown. */
  load = async (options: Manner = {}): Promise<boolean> => {
    const { periods, kind } = this
    const turn = ++this.lastAsked
    this.hasFailed = false
    const { succeeded, result } = await this.controller.postRequest(ChannelDirectCompareEntity, kind.path, {
      ...options,
      params: { firstTime: periods.first, secondTime: periods.second, agentTenantType: chosenTenantType(), type: types[kind.unit] },
    })
    if (turn !== this.lastAsked) return true
    if (succeeded && result) {
      this.shown = { periods, answer: result }
      return true
    }
    if (this.shown) this.periods = this.shown.periods
    else this.hasFailed = true
    return false
  }
}
