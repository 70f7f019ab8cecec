/*
 * Shows the month's board of partners and lets the user set targets and remarks for its rows. The
 * filter is a month alone, and `send` loads the table for it page by page. The last two columns
 * open dialogs that edit a copy of the row's values; `save` submits them and, on success, reloads
 * the report. Rows are therefore never changed locally, and the table shows what the back end
 * returns.
 */
import dayjs from 'dayjs'
import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { loading } from '../../../core/loading'
import { useController } from '../../../core/NavigatorView'
import { refuse } from '../../../core/toast'
import { WarzoneMonthDataEntity, type WarzoneMonthDataRows } from '../../../records/warZone'
import { TapButton } from '../../../ui/buttons/TapButton'
import { showConfigurationTaskDialog } from '../../../ui/dialogs/showConfigurationTaskDialog'
import { showEditRemarkDialog } from '../../../ui/dialogs/showEditRemarkDialog'
import { bind } from '../../../ui/fields/bind'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { departmentColumns, departmentParams, departmentTable } from './departmentBoard'
import { buildGridColumnItem } from './frame/buildGridColumnItem'
import { MonthRow } from './frame/filterRows'
import { type Question, ReportController, type Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import styles from './MonthStatisticsPage.module.css'

interface MonthFilter {
  /** Its first day, as 2024-05-01. */
  month: string
}

/**
 * Lets the empty text through as well, so a target can be left blank. "12" passes, while "1.5",
 * "-3" and "1 000" do not.
 */
const wholeOrEmpty = /^\d*$/

class MonthStatisticsController extends ReportController<MonthFilter, WarzoneMonthDataEntity, Date | string | undefined> {
  protected firstFilter() {
    // Any day is brought to the first of its month, and no argument means the present month.
    return { month: dayjs(this.args).format('YYYY-MM-01') }
  }

  protected send({ filter, pageNum }: Question<MonthFilter>, options: PageRequestOptions<WarzoneMonthDataEntity>) {
    const params = departmentParams(filter.month, '', pageNum)
    return this.getRequest(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', { ...options, params })
  }

  chooseMonth = (month: string) => {
    this.filter.month = month
  }

  configureTask = async (row: WarzoneMonthDataRows) => {
    // The dialog's fields write to this copy, so cancelling leaves the row untouched. Missing
    // targets become empty text; `String(null)` would put "null" into the field.
    const task = observable({ yearCountTarget: String(row.yearCountTarget ?? ''), saleAmountTarget: String(row.saleAmountTarget ?? '') })
    const fields = { taskYears: bind(task, 'yearCountTarget'), sales: bind(task, 'saleAmountTarget') }
    // The copy is spread when the dialog submits, not when it opens, so it holds the values typed
    // last.
    await showConfigurationTaskDialog(row, fields, () => this.updateTarget(row.targetId, { ...task }))
  }

  editRemark = async (row: WarzoneMonthDataRows) => {
    // A copy here too: `note.remark` is read at submission and the row keeps its old remark until
    // the reload.
    const note = observable({ remark: row.remark ?? '' })
    const title = `${row.agentName ?? ''}备注`
    await showEditRemarkDialog(bind(note, 'remark'), () => this.updateRemark(row.targetId, note.remark), title)
  }

  private updateTarget(id: WarzoneMonthDataRows['targetId'], task: { yearCountTarget: string; saleAmountTarget: string }) {
    // Both targets must pass before anything is sent, so one bad field holds back the other.
    if (!Object.values(task).every((target) => wholeOrEmpty.test(target))) return refuse('请填写不小于0的整数')
    return this.save('/appapi/app/target/updateTarget', { id, ...task })
  }

  private updateRemark(id: WarzoneMonthDataRows['targetId'], remark: string) {
    return this.save('/appapi/app/target/updateRemark', { id, remark })
  }

  private async save(path: string, params: object) {
    const isSaved = await this.submit(path, { params })
    // The reload is not awaited: the result goes back to the caller at once while the loading
    // indicator covers the refresh. After a failure there is nothing new to load.
    if (isSaved) void loading.during(this.refresh())
    return isSaved
  }
}

/**
 * Sum rows are told apart by their label alone, so these texts must match what the back end sends,
 * character for character.
 */
const isTotal = ({ agentName, warzoneName }: WarzoneMonthDataRows) => agentName === '合计' || warzoneName === 'Quillory合伙人总和'
/**
 * The target's id is what both updates send, so a row without one has nothing to save to.
 */
const canBeEdited = (row: WarzoneMonthDataRows) => row.targetId !== null && !isTotal(row)

function Remark({ row }: { row: WarzoneMonthDataRows }) {
  // The controller comes from the hook because the columns are built once, outside the page, and
  // have no controller to pass on.
  const { editRemark } = useController(MonthStatisticsController)
  return (
    <TapButton onTap={() => editRemark(row)}>
      {row.remark && <span className={styles.remark}>{row.remark}</span>}
      编辑备注
    </TapButton>
  )
}

function Task({ row }: { row: WarzoneMonthDataRows }) {
  const { configureTask } = useController(MonthStatisticsController)
  return <TapButton onTap={() => configureTask(row)}>配置任务</TapButton>
}

/**
 * The remark and task columns have empty `text` and draw their content through `cell`. For rows
 * that cannot be edited `cell` gives false, which React renders as nothing.
 */
const columns: GridHeading<WarzoneMonthDataRows>[] = [
  ...departmentColumns('月完成率'),
  {
    title: '月末人数',
    columns: [buildGridColumnItem('销售', 'endSaleStaffCount'), buildGridColumnItem('后勤', 'endRearStaffCount')],
  },
  buildGridColumnItem('人均产能', 'capacity'),
  { name: 'remark', title: '备注', width: 110, text: () => '', cell: (row) => canBeEdited(row) && <Remark row={row} /> },
  { name: 'task', title: '操作', width: 80, text: () => '', cell: (row) => canBeEdited(row) && <Task row={row} /> },
]
const tableOf = ({ answer }: Shown<MonthFilter, WarzoneMonthDataEntity>) => departmentTable(columns, answer)

/**
 * The title follows the filter: for 2024-05-01, `slice(5, 7)` gives "05" and `Number` drops the
 * zero, so the month reads as 5.
 */
export const MonthStatisticsPage = observer(function MonthStatisticsPage() {
  const controller = useController(MonthStatisticsController)
  return (
    <ReportPage
      controller={controller}
      title={({ month }) => `合伙人${Number(month.slice(5, 7))}月看板`}
      progress={({ schedule }) => schedule}
      table={tableOf}
      filters={<MonthRow filter={controller.filter} onChoose={controller.chooseMonth} />}
    />
  )
})
