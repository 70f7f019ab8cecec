import { useController } from '../../../../core/pages/NavigatorView'
import type { OperationsMonthDetailReportEntity } from '../../../../records/operations'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { ReportPage } from '../frame/ReportPage'
import { OperateDetailStatisticsController } from './OperateDetailStatisticsController'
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

const tableOf = ({ response }: { response: OperationsMonthDetailReportEntity[] }) => ({ columns, rows: response })

/** How users and memberships have changed in a month. */
export const OperateDetailStatisticsPage = () => (
  <ReportPage controller={useController(OperateDetailStatisticsController)} title="每月明细" table={tableOf} />
)
