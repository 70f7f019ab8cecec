import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { list } from '../../../records/mapping'
import { OperationsMonthDetailReportEntity } from '../../../records/operations'
import type { GridHeading } from '../../../ui/grid/GridColumn'
import { chosenTenantType } from '../chosenTenantType'
import { buildGridColumnItem } from './frame/buildGridColumnItem'
import { type Question, ReportController, type Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { sharedAmountColumn, sharedColumn, totalColumns } from './operationsColumns'

const columns: GridHeading<OperationsMonthDetailReportEntity>[] = [
  sharedColumn('月份', 'month'),
  sharedColumn('新增用户数', 'countAddUser'),
  {
    title: '新增会员类型',
    columns: [
      buildGridColumnItem('类型', 'addMemberType', 80),
      buildGridColumnItem('数量', 'addQuantity', 80),
      buildGridColumnItem('占比', 'addProportion', 80),
      buildGridColumnItem('月环比', 'addMomRatio', 80),
    ],
  },
  {
    title: '新增会员套餐',
    columns: [
      buildGridColumnItem('类型', 'addMemberPackageType', 80),
      buildGridColumnItem('数量', 'addPackageQuantity', 80),
      buildGridColumnItem('占比', 'addPackageProportion', 80),
      buildGridColumnItem('月环比', 'addPackageMomRatio', 80),
    ],
  },
  {
    title: '到期',
    columns: [
      sharedColumn('数量', 'expiredMember'),
      sharedColumn('占比', 'expiredMemberRate'),
      sharedColumn('月环比', 'expiredMemberMomRatio'),
    ],
  },
  {
    title: '续费套餐类型',
    columns: [
      buildGridColumnItem('类型', 'addMemberRenewalType', 80),
      buildGridColumnItem('数量', 'addRenewalQuantity', 80),
      buildGridColumnItem('续费率', 'addRenewalProportion', 80),
      buildGridColumnItem('月环比', 'addRenewalMomRatio', 80),
    ],
  },
  sharedAmountColumn('当月提单金额', 'monthWaybillCount'),
  ...totalColumns,
]

/** The month before one like "2024-05"; null for what is no month. */
function monthBefore(month: string | undefined): string | null {
  const date = dayjs(month)
  return month?.includes('-') && date.isValid() ? date.subtract(1, 'month').format('YYYY-MM') : null
}

class OperateDetailStatisticsController extends ReportController<object, OperationsMonthDetailReportEntity[], string | undefined> {
  protected firstFilter() {
    return {}
  }

  protected send(_: Question<object>, options: PageRequestOptions<OperationsMonthDetailReportEntity[]>) {
    const params = { beginTime: monthBefore(this.args), agentTenantType: chosenTenantType(), endTime: this.args ?? null }
    return this.postRequest(list(OperationsMonthDetailReportEntity), '/appapi/operate/statistics/getBiOperationDataList', {
      ...options,
      params,
    })
  }
}

const tableOf = ({ answer }: Shown<object, OperationsMonthDetailReportEntity[]>) => ({ columns, rows: answer })

export const OperateDetailStatisticsPage = observer(function OperateDetailStatisticsPage() {
  return <ReportPage controller={useController(OperateDetailStatisticsController)} title="每月明细" table={tableOf} />
})
