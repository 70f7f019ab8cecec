import { decimalText } from '../../../records/mapping'
import type { OperationsTotalReportEntity } from '../../../records/operations'
import type { GridColumn, GridHeading } from '../../../ui/grid/GridColumn'
import { buildGridColumnItem } from './frame/buildGridColumnItem'

/** One figure for the whole table. */
export const sharedColumn = <Row extends object>(title: string, name: keyof Row & string, width = 80): GridColumn<Row> => ({
  ...buildGridColumnItem<Row>(title, name, width),
  isShared: true,
})

/** One amount for the whole table. */
export const sharedAmountColumn = <Row extends object>(title: string, name: keyof Row & string): GridColumn<Row> => ({
  ...sharedColumn<Row>(title, name, 100),
  text: (row) => (typeof row[name] === 'number' ? decimalText(row[name]) : ''),
})

/** How users and memberships stand, whatever the month. */
export const totalColumns: GridHeading<OperationsTotalReportEntity>[] = [
  sharedColumn('总用户数', 'userTotal'),
  {
    title: '会员',
    columns: [
      buildGridColumnItem('类型', 'memberType', 80),
      buildGridColumnItem('数量', 'memberQuantity', 80),
      buildGridColumnItem('占比', 'memberProportion', 80),
    ],
  },
  {
    title: '会员套餐',
    columns: [
      buildGridColumnItem('类型', 'type', 80),
      buildGridColumnItem('数量', 'quantity', 80),
      buildGridColumnItem('占比', 'proportion', 80),
    ],
  },
  { title: '到期', columns: [sharedColumn('数量', 'expiredTotal'), sharedColumn('占比', 'expiredTotalRate')] },
  {
    title: '续费套餐',
    columns: [
      buildGridColumnItem('类型', 'renewalType', 80),
      buildGridColumnItem('数量', 'renewalQuantity', 80),
      buildGridColumnItem('续费率', 'renewalRate', 80),
    ],
  },
  sharedAmountColumn('总提单金额', 'waybillTotal'),
]
