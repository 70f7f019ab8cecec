import { observable } from 'mobx'
import type { PageRequestOptions } from '../../../../core/BaseController'
import { loading } from '../../../../core/loading'
import { refuse } from '../../../../core/toast'
import { WarzoneMonthDataEntity, type WarzoneMonthDataRows } from '../../../../records/warZone'
import { showConfigurationTaskDialog } from '../../../../ui/dialogs/showConfigurationTaskDialog'
import { showEditRemarkDialog } from '../../../../ui/dialogs/showEditRemarkDialog'
import { bind } from '../../../../ui/fields/bind'
import { dayOf, monthStart } from '../../dates'
import { type Question, ReportController } from '../frame/ReportController'
import { departmentParams } from './departmentBoard'

interface MonthFilter {
  /** Its first day. */
  month: string
}

const wholeOrEmpty = /^\d*$/

/** Is opened with a day of the month to begin with. */
export class MonthStatisticsController extends ReportController<MonthFilter, WarzoneMonthDataEntity, Date | string | undefined> {
  protected firstFilter() {
    return { month: monthStart(dayOf(this.args)) }
  }

  protected send({ filter, pageNum }: Question<MonthFilter>, options: PageRequestOptions<WarzoneMonthDataEntity>) {
    const params = departmentParams(filter.month, '', pageNum)
    return this.getRequest(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', { ...options, params })
  }

  configureTask = async (row: WarzoneMonthDataRows) => {
    const task = observable({ yearCountTarget: String(row.yearCountTarget ?? ''), saleAmountTarget: String(row.saleAmountTarget ?? '') })
    const fields = { taskYears: bind(task, 'yearCountTarget'), sales: bind(task, 'saleAmountTarget') }
    await showConfigurationTaskDialog(row, fields, () => this.updateTarget(row.targetId, { ...task }))
  }

  editRemark = async (row: WarzoneMonthDataRows) => {
    const note = observable({ remark: row.remark ?? '' })
    const title = `${row.agentName ?? ''}备注`
    await showEditRemarkDialog(bind(note, 'remark'), () => this.updateRemark(row.targetId, note.remark), title)
  }

  private updateTarget(id: WarzoneMonthDataRows['targetId'], task: { yearCountTarget: string; saleAmountTarget: string }) {
    if (!Object.values(task).every((target) => wholeOrEmpty.test(target))) return refuse('请填写不小于0的整数')
    return this.save('/appapi/app/target/updateTarget', { id, ...task })
  }

  private updateRemark(id: WarzoneMonthDataRows['targetId'], remark: string) {
    return this.save('/appapi/app/target/updateRemark', { id, remark })
  }

  private async save(path: string, params: object) {
    const isSaved = await this.submit(path, { params })
    if (isSaved) void loading.during(this.refresh())
    return isSaved
  }
}
