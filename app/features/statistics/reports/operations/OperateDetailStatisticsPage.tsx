import { useController } from '../../../../core/pages/NavigatorView'
import type { OperationsMonthDetailReportEntity } from '../../../../records/operations'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { ReportPage } from '../frame/ReportPage'
import { OperateDetailStatisticsController } from './OperateDetailStatisticsController'
import { createMergedAmountColumn, createMergedColumn, createTypeGroup, totalColumns } from './operationsColumns'

const columns: GridHeading<OperationsMonthDetailReportEntity>[] = [
  createMergedColumn('月份', 'month'),
  createMergedColumn('新增用户数', 'countAddUser'),
  createTypeGroup('新增会员类型', ['addMemberType', 'addQuantity', 'addProportion', 'addMomRatio']),
  createTypeGroup('新增会员套餐', ['addMemberPackageType', 'addPackageQuantity', 'addPackageProportion', 'addPackageMomRatio']),
  {
    title: '到期',
    columns: [
      createMergedColumn('数量', 'expiredMember'),
      createMergedColumn('占比', 'expiredMemberRate'),
      createMergedColumn('月环比', 'expiredMemberMomRatio'),
    ],
  },
  createTypeGroup('续费套餐类型', ['addMemberRenewalType', 'addRenewalQuantity', 'addRenewalProportion', 'addRenewalMomRatio'], '续费率'),
  createMergedAmountColumn('当月提单金额', 'monthWaybillCount'),
  ...totalColumns,
]

const tableOf = ({ response }: { response: OperationsMonthDetailReportEntity[] }) => ({ columns, rows: response })

/** How users and memberships have changed in a month. */
export const OperateDetailStatisticsPage = () => (
  <ReportPage controller={useController(OperateDetailStatisticsController)} title="每月明细" table={tableOf} />
)
