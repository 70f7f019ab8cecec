import { observable } from 'mobx'
import { BaseController, quietly } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { refuse } from '../../../../core/pages/toast'
import { waitFor } from '../../../../core/pages/waitFor'
import { WarzoneMonthDataEntity, type WarzoneMonthDataRows } from '../../../../records/warZone'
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

/** Empty is none, and "50.0" the same as 50. */
const targetsOf = ({ yearCountTarget, saleAmountTarget }: Record<'yearCountTarget' | 'saleAmountTarget', string | number | null>) =>
  [yearCountTarget, saleAmountTarget].map((target) => target && Number(target)).join()

/** Lives as long as the dialog of a remark, which leaves the board open. */
class RemarkController extends BaseController {
  override complete = () => {}
}

/** Is opened with a day of the month to begin with. */
export class MonthStatisticsController extends ReportController<MonthFilter, WarzoneMonthDataEntity, Date | string | undefined> {
  readonly report = this.reportOf(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', {
    method: 'get',
    by: ({ filter, pageNum }) => departmentParams(filter.month, '', pageNum),
  })

  protected firstFilter() {
    return { month: monthStart(dayOf(this.args)) }
  }

  configureTask = async (row: WarzoneMonthDataRows) => {
    const task = observable({ yearCountTarget: String(row.yearCountTarget ?? ''), saleAmountTarget: String(row.saleAmountTarget ?? '') })
    const fields = { taskYears: bind(task, 'yearCountTarget'), sales: bind(task, 'saleAmountTarget') }
    await showConfigurationTaskDialog(row, fields, () => this.updateTarget(row.targetId, { ...task }))
  }

  /** What was written and not saved is there again the next time. */
  editRemark = async ({ targetId, remark, agentName }: WarzoneMonthDataRows) => {
    const controller = new RemarkController(this.route)
    const draft = new Draft(controller, `remark of target ${targetId}`, { remark: remark ?? '' })
    const { form } = draft
    const save = () => {
      const { remark } = form
      const hasHappened = async () => (await this.rowNow(targetId))?.remark === remark
      return this.refreshAfter(draft.send('/appapi/app/target/updateRemark', { id: targetId, remark }, undefined, { hasHappened }))
    }
    await showEditRemarkDialog(bind(form, 'remark'), save, `${agentName ?? ''}备注`)
    controller.close()
  }

  private updateTarget(id: WarzoneMonthDataRows['targetId'], task: { yearCountTarget: string; saleAmountTarget: string }) {
    if (!wholeOrEmpty.test(task.yearCountTarget)) return refuse('请填写不小于0的整数')
    if (!amountOrEmpty.test(task.saleAmountTarget)) return refuse('请填写不小于0的数字')
    const hasHappened = async () => {
      const row = await this.rowNow(id)
      return row !== undefined && targetsOf(row) === targetsOf(task)
    }
    return this.refreshAfter(this.submit('/appapi/app/target/updateTarget', { params: { id, ...task }, hasHappened }))
  }

  private async rowNow(targetId: WarzoneMonthDataRows['targetId']) {
    await this.report.read(quietly)
    return this.report.value?.rows?.find((row) => row.targetId === targetId)
  }

  private async refreshAfter(saving: Promise<boolean>) {
    const isSaved = await saving
    if (isSaved) void waitFor(this.refresh())
    return isSaved
  }
}
