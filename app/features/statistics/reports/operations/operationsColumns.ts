import { decimalText } from '../../../../records/mapping'
import type { OperationsTotalReportEntity } from '../../../../records/operations'
import type { GridColumn, GridGroup, GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'

/** A column with one value for the whole table. */
export const createMergedColumn = <Row extends object>(title: string, name: keyof Row & string, width = 80): GridColumn<Row> => ({
  ...buildGridColumnItem<Row>(title, name, width),
  isMerged: true,
})

/** A column with one amount for the whole table. */
export const createMergedAmountColumn = <Row extends object>(title: string, name: keyof Row & string): GridColumn<Row> => ({
  ...createMergedColumn<Row>(title, name, 100),
  text: (row) => (typeof row[name] === 'number' ? decimalText(row[name]) : ''),
})

/** Columns for types of memberships: type, number, share and, if there is a fourth field, the change since the month before. */
export function createTypeGroup<Row extends object>(title: string, fields: (keyof Row & string)[], shareTitle = '占比'): GridGroup<Row> {
  const titles = ['类型', '数量', shareTitle, '月环比']
  return { title, columns: fields.map((field, index) => buildGridColumnItem(titles[index]!, field, 80)) }
}

/** Columns for the current numbers of users and memberships, independent of the month. */
export const totalColumns: GridHeading<OperationsTotalReportEntity>[] = [
  createMergedColumn('总用户数', 'userTotal'),
  createTypeGroup('会员', ['memberType', 'memberQuantity', 'memberProportion']),
  createTypeGroup('会员套餐', ['type', 'quantity', 'proportion']),
  { title: '到期', columns: [createMergedColumn('数量', 'expiredTotal'), createMergedColumn('占比', 'expiredTotalRate')] },
  createTypeGroup('续费套餐', ['renewalType', 'renewalQuantity', 'renewalRate'], '续费率'),
  createMergedAmountColumn('总提单金额', 'waybillTotal'),
]
