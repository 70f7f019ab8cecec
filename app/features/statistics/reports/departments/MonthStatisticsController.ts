import { observable } from 'mobx'
import { BaseController, type Manner, quietly } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { watchPlace } from '../../../../core/pages/navigator'
import { refuse } from '../../../../core/pages/toast'
import { waitFor } from '../../../../core/pages/waitFor'
import { WarzoneMonthDataEntity, type WarzoneMonthDataRows } from '../../../../records/warZone'
import { mayReplace } from '../../../../ui/dialogs/mayReplace'
import { bind } from '../../../../ui/fields/bind'
import { dayOf, monthStart } from '../../dates'
import { ReportController } from '../frame/ReportController'
import { departmentParams } from './departmentBoard'
import { showConfigurationTaskDialog } from './showConfigurationTaskDialog'
import { showEditRemarkDialog } from './showEditRemarkDialog'

interface MonthFilter {
  /** Its first day. */
  month: string
}

const wholeOrEmpty = /^\d*$/
const amountOrEmpty = /^(\d+(\.\d+)?)?$/

const boardPath = '/appapi/warzone/getDataGather'

type Targets = Record<'yearCountTarget' | 'saleAmountTarget', string | number | null>
/** Empty is none, and "50.0" the same as 50. */
const targetsOf = ({ yearCountTarget, saleAmountTarget }: Targets) => {
  const [years, sales] = [yearCountTarget, saleAmountTarget].map((target) => (target && Number(target)) ?? '')
  return `任务年数：${years}\n销售额：${sales}`
}

const remarkOf = ({ remark }: WarzoneMonthDataRows) => remark ?? ''

/** Is opened with a day of the month to begin with. */
export class MonthStatisticsController extends ReportController<MonthFilter, WarzoneMonthDataEntity, Date | string | undefined> {
  readonly report = this.reportOf(WarzoneMonthDataEntity, boardPath, {
    method: 'get',
    by: ({ filter, pageNum }) => departmentParams(filter.month, '', pageNum),
  })

  protected firstFilter() {
    return { month: monthStart(dayOf(this.args)) }
  }

  configureTask = async ({ targetId: id }: WarzoneMonthDataRows) => {
    const isHere = watchPlace()
    const { rowNow, checks } = this.rewriting(id, targetsOf)
    const row = await rowNow()
    if (!row || !isHere()) return
    const task = observable({ yearCountTarget: String(row.yearCountTarget ?? ''), saleAmountTarget: String(row.saleAmountTarget ?? '') })
    const fields = { taskYears: bind(task, 'yearCountTarget'), sales: bind(task, 'saleAmountTarget') }
    const save = () => {
      if (!wholeOrEmpty.test(task.yearCountTarget)) return refuse('请填写不小于0的整数')
      if (!amountOrEmpty.test(task.saleAmountTarget)) return refuse('请填写不小于0的数字')
      const options = { params: { id, ...task }, ...checks(targetsOf(row), targetsOf(task)) }
      return this.refreshAfter(this.submit('/appapi/app/target/updateTarget', options))
    }
    await showConfigurationTaskDialog(row, fields, save)
  }

  /** What was written and not saved is there again the next time. */
  editRemark = async ({ targetId: id }: WarzoneMonthDataRows) => {
    const isHere = watchPlace()
    const { rowNow, checks } = this.rewriting(id, remarkOf)
    const row = await rowNow()
    if (!row || !isHere()) return
    const writer = new BaseController(this.route) // lives as long as the dialog
    writer.complete = () => {} // the board stays open
    const draft = new Draft(writer, `remark of target ${id}`, { remark: remarkOf(row), before: remarkOf(row) })
    const save = () => {
      const { remark, before } = draft.form
      return this.refreshAfter(draft.send('/appapi/app/target/updateRemark', { id, remark }, undefined, checks(before, remark)))
    }
    await showEditRemarkDialog(bind(draft.form, 'remark'), save, `${row.agentName ?? ''}备注`)
    writer.close()
  }

  /** For what several people write in one row, which is looked up where it stands at the tap, whatever page the board is turned to. */
  private rewriting(targetId: WarzoneMonthDataRows['targetId'], textOf: (row: WarzoneMonthDataRows) => string) {
    const { askedBy } = this.report
    /** Where it is not there any more or can't be read, the user is told. */
    const rowNow = async (manner: Manner = {}) => {
      const { succeeded, result } = await this.getRequest(WarzoneMonthDataEntity, boardPath, { params: askedBy!, ...manner })
      const now = result?.rows?.find((row) => row.targetId === targetId)
      if (succeeded && !now) void this.refresh() // it has moved to another page, or is gone
      return succeeded && (now ?? refuse('内容有变化，请重新查找'))
    }
    const checks = (before: string, written: string) => ({
      asks: () => mayReplace({ before, written, read: rowNow, textOf }),
      hasHappened: async () => {
        const now = await rowNow(quietly)
        return now && textOf(now) === written
      },
    })
    return { rowNow, checks }
  }

  private async refreshAfter(saving: Promise<boolean>) {
    const isSaved = await saving
    if (isSaved) void waitFor(this.refresh())
    return isSaved
  }
}
