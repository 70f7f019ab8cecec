/*
 * Shows the operations figures for a month next to those of the month before. The month comes as
 * the page's argument and there is nothing to filter, so the filter is an empty object and the
 * page has no filter rows. `send` asks for the two months as a range, and `tableOf` uses the
 * returned list directly as rows.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { list } from '../../../records/mapping'
import { OperationsMonthDetailReportEntity } from '../../../records/operations'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { type Question, ReportController, type Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { sharedAmountColumn, sharedColumn, totalColumns, typesGroup } from './operationsColumns'

const columns: GridHeading<OperationsMonthDetailReportEntity>[] = [
  sharedColumn('月份', 'month'),
  sharedColumn('新增用户数', 'countAddUser'),
  typesGroup('新增会员类型', ['addMemberType', 'addQuantity', 'addProportion', 'addMomRatio']),
  typesGroup('新增会员套餐', ['addMemberPackageType', 'addPackageQuantity', 'addPackageProportion', 'addPackageMomRatio']),
  {
    title: '到期',
    columns: [
      sharedColumn('数量', 'expiredMember'),
      sharedColumn('占比', 'expiredMemberRate'),
      sharedColumn('月环比', 'expiredMemberMomRatio'),
    ],
  },
  typesGroup('续费套餐类型', ['addMemberRenewalType', 'addRenewalQuantity', 'addRenewalProportion', 'addRenewalMomRatio'], '续费率'),
  sharedAmountColumn('当月提单金额', 'monthWaybillCount'),
  ...totalColumns,
]

/** The month before one like "2024-05"; null for what is no month. */
function monthBefore(month: string | undefined): string | null {
  // dayjs takes undefined as the present moment, which is valid, so validity alone would not catch
  // a missing month. The test for a dash does, and it also turns away a bare year such as "2024".
  // "2024-01" gives "2023-12", across the turn of the year.
  const date = dayjs(month)
  return month?.includes('-') && date.isValid() ? date.subtract(1, 'month').format('YYYY-MM') : null
}

class OperateDetailStatisticsController extends ReportController<object, OperationsMonthDetailReportEntity[], string | undefined> {
  protected firstFilter() {
    return {}
  }

  protected send(_: Question<object>, options: PageRequestOptions<OperationsMonthDetailReportEntity[]>) {
    // For "2024-05" the range runs from "2024-04" to "2024-05". Without an argument both ends are
    // null.
    const params = { beginTime: monthBefore(this.args), agentTenantType: chosenTenantType(), endTime: this.args ?? null }
    return this.postRequest(list(OperationsMonthDetailReportEntity), '/appapi/operate/statistics/getBiOperationDataList', {
      ...options,
      params,
    })
  }
}

/**
 * The answer is already a list of rows, and no page count is given.
 */
const tableOf = ({ answer }: Shown<object, OperationsMonthDetailReportEntity[]>) => ({ columns, rows: answer })

export const OperateDetailStatisticsPage = observer(function OperateDetailStatisticsPage() {
  return <ReportPage controller={useController(OperateDetailStatisticsController)} title="每月明细" table={tableOf} />
})
