import { observable } from 'mobx'
import { quietly } from '../../../../core/BaseController'
import { showLoadingDuring } from '../../../../core/pages/showLoadingDuring'
import { showErrorToast } from '../../../../core/pages/toast'
import { WarzoneMonthDataEntity, type WarzoneMonthDataRows } from '../../../../records/warZone'
import { openDialogWithDraft } from '../../../../ui/dialogs/openDialogWithDraft'
import { SharedText } from '../../../../ui/dialogs/SharedText'
import { bind } from '../../../../ui/fields/bind'
import { formatDay, monthStart } from '../../dates'
import { ReportController } from '../frame/ReportController'
import { departmentParams } from './departmentBoard'
import { showConfigurationTaskDialog } from './showConfigurationTaskDialog'
import { showEditRemarkDialog } from './showEditRemarkDialog'

interface MonthFilter {
  /** The first day of the month. */
  month: string
}

const integerOrEmpty = /^\d*$/
const amountOrEmpty = /^(\d+(\.\d+)?)?$/

const boardPath = '/appapi/warzone/getDataGather'

type Targets = Record<'yearCountTarget' | 'saleAmountTarget', string | number | null>
/** The targets as text. Null counts as empty, and "50.0" as 50. */
const targetsText = ({ yearCountTarget, saleAmountTarget }: Targets) => {
  const [years, sales] = [yearCountTarget, saleAmountTarget].map((target) => (target && Number(target)) ?? '')
  return `任务年数：${years}\n销售额：${sales}`
}

const remarkText = ({ remark }: WarzoneMonthDataRows) => remark ?? ''

/** The page is opened with a day, and first shows the month of that day. */
export class MonthStatisticsController extends ReportController<MonthFilter, WarzoneMonthDataEntity, Date | string | undefined> {
  readonly report = this.reportOf(WarzoneMonthDataEntity, boardPath, {
    method: 'get',
    getParams: ({ filter, pageNum }) => departmentParams(filter.month, '', pageNum),
  })

  protected initialFilter() {
    return { month: monthStart(formatDay(this.args)) }
  }

  configureTask = async ({ targetId: id }: WarzoneMonthDataRows) => {
    const shared = this.createSharedRow(id, targetsText)
    const row = await shared.open()
    if (!row) return
    const task = observable({ yearCountTarget: String(row.yearCountTarget ?? ''), saleAmountTarget: String(row.saleAmountTarget ?? '') })
    const fields = { taskYears: bind(task, 'yearCountTarget'), sales: bind(task, 'saleAmountTarget') }
    const save = () => {
      if (!integerOrEmpty.test(task.yearCountTarget)) return showErrorToast('请填写不小于0的整数')
      if (!amountOrEmpty.test(task.saleAmountTarget)) return showErrorToast('请填写不小于0的数字')
      const options = { params: { id, ...task }, ...shared.replacing(targetsText(row), targetsText(task)) }
      return this.refreshOnceSaved(this.submit('/appapi/app/target/updateTarget', options))
    }
    await showConfigurationTaskDialog(row, fields, save)
  }

  editRemark = async ({ targetId: id }: WarzoneMonthDataRows) => {
    const shared = this.createSharedRow(id, remarkText)
    const row = await shared.open()
    if (!row) return
    await openDialogWithDraft(this.route, `remark of target ${id}`, { remark: remarkText(row), before: remarkText(row) }, (draft) => {
      const save = () => {
        const { remark, before: previousRemark } = draft.form
        return this.refreshOnceSaved(
          draft.send('/appapi/app/target/updateRemark', { id, remark }, undefined, shared.replacing(previousRemark, remark)),
        )
      }
      return showEditRemarkDialog(bind(draft.form, 'remark'), save, `${row.agentName ?? ''}备注`)
    })
  }

  /**
   * Returns a `SharedText` that can read the row again. It reads the page of the report on which the user tapped the row, even if
   * another page is shown now.
   */
  private createSharedRow(targetId: WarzoneMonthDataRows['targetId'], textOf: (row: WarzoneMonthDataRows) => string) {
    const params = this.report.loadedParams!
    const read = async () => {
      const { succeeded, result } = await this.getRequest(WarzoneMonthDataEntity, boardPath, { params, ...quietly })
      if (!succeeded) return undefined
      const currentRow = result?.rows?.find((row) => row.targetId === targetId) ?? null
      if (!currentRow) void this.refresh()
      return currentRow
    }
    return new SharedText(read, textOf, '内容有变化，请重新查找') // the row may have moved to another page
  }

  private async refreshOnceSaved(pendingSave: Promise<boolean>) {
    const isSaved = await pendingSave
    if (isSaved) void showLoadingDuring(this.refresh())
    return isSaved
  }
}
