import { memo } from 'react'
import styles from './DataGrid.module.css'
import type { GridColumn } from './GridColumn'

/** The text in one of the cells of a row with totals. */
const totalLabel = '合计'

interface GridRowProps<Row> {
  row: Row
  index: number
  /** The number of all rows. */
  count: number
  columns: GridColumn<Row>[]
  /** The range of visible columns, without the first column, which is always drawn. */
  from: number
  to: number
  height: number
  isChosen: boolean
}

function DrawnRow<Row>({ row, index, count, columns, from, to, height, isChosen }: GridRowProps<Row>) {
  const firstColumn = columns[0]!
  const isTotal = columns.some(({ text }) => text(row) === totalLabel)
  const contentOf = ({ text, cell, isMerged }: GridColumn<Row>) => {
    if (isMerged && index !== Math.ceil(count / 2) - 1) return null
    return cell ? cell(row, index) : <span className={styles.text}>{text(row)}</span>
  }
  const isOpenBelow = ({ isMerged }: GridColumn<Row>) => (isMerged && index < count - 1) || undefined
  return (
    <tr style={{ height }} data-index={index} data-total={isTotal || undefined} aria-current={isChosen || undefined}>
      <th scope="row" className={styles.first} data-open-below={isOpenBelow(firstColumn)}>
        {contentOf(firstColumn)}
      </th>
      {from > 1 && <td colSpan={from - 1} aria-hidden />}
      {columns.slice(from, to).map((column) => (
        <td key={column.name} data-open-below={isOpenBelow(column)}>
          {contentOf(column)}
        </td>
      ))}
      {to < columns.length && <td colSpan={columns.length - to} aria-hidden />}
    </tr>
  )
}

/** Memoized: while the user scrolls up or down, rows that stay visible are not rendered again. */
export const GridRow = memo(DrawnRow) as typeof DrawnRow
