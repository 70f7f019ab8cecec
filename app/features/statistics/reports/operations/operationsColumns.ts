import { decimalText } from '../../../../records/mapping'
import type { OperationsTotalReportEntity } from '../../../../records/operations'
import type { GridColumn, GridGroup, GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'

/** A column with one value for the whole table. */
export const sharedColumn = <Row extends object>(title: string, name: keyof Row & string, width = 80): GridColumn<Row> => ({
  ...buildGridColumnItem<Row>(title, name, width),
  isMerged: true,
})

/** A column with one amount for the whole table. */
export const sharedAmountColumn = <Row extends object>(title: string, name: keyof Row & string): GridColumn<Row> => ({
  ...sharedColumn<Row>(title, name, 100),
  text: (row) => (typeof row[name] === 'number' ? decimalText(row[name]) : ''),
})

/** Columns for each type, its number, its share and, with a fourth field, its change since the month before. */
export function typesGroup<Row extends object>(title: string, fields: (keyof Row & string)[], shareTitle = '占比'): GridGroup<Row> {
  const titles = ['类型', '数量', shareTitle, '月环比']
  return { title, columns: fields.map((field, index) => buildGridColumnItem(titles[index]!, field, 80)) }
}

/** Columns for the current numbers of users and memberships, independent of the month. */
export const totalColumns: GridHeading<OperationsTotalReportEntity>[] = [
  sharedColumn('总用户数', 'userTotal'),
  typesGroup('会员', ['memberType', 'memberQuantity', 'memberProportion']),
  typesGroup('会员套餐', ['type', 'quantity', 'proportion']),
  { title: '到期', columns: [sharedColumn('数量', 'expiredTotal'), sharedColumn('占比', 'expiredTotalRate')] },
  typesGroup('续费套餐', ['renewalType', 'renewalQuantity', 'renewalRate'], '续费率'),
  sharedAmountColumn('总提单金额', 'waybillTotal'),
]
