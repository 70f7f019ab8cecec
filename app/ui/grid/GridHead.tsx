import DescendingIcon from '~icons/ph/caret-down-fill'
import UnsortedIcon from '~icons/ph/caret-up-down'
import AscendingIcon from '~icons/ph/caret-up-fill'
import styles from './DataGrid.module.css'
import { type GridColumn, isGroup, type PlacedHeading } from './GridColumn'
import { ResizeHandle } from './ResizeHandle'

export interface Sorting {
  /** The name of the sorted column. */
  by: string | null
  isDescending: boolean
}

interface TitleActions {
  sorting?: Sorting
  onSort?: (name: string) => void
  onResize: (name: string, width: number) => void
}

interface GridHeadProps<Row> extends TitleActions {
  headerRows: PlacedHeading<Row>[][]
  headerRowHeight: number
  widths: number[]
  scale: number
  /** The range of visible columns, without the first column, which is always drawn. */
  from: number
  to: number
}

export function GridHead<Row>({ headerRows, headerRowHeight, widths, scale, from, to, ...actions }: GridHeadProps<Row>) {
  const [firstHeading, ...otherHeadings] = headerRows[0]!
  // A group is always drawn as a whole, so the range has to begin and end with whole groups.
  const visibleHeadings = otherHeadings.filter((placed) => placed.to > from && placed.from < to)
  const startColumn = visibleHeadings[0]?.from ?? widths.length
  const endColumn = visibleHeadings.at(-1)?.to ?? widths.length

  const titleOf = ({ heading, from: index, to: endIndex }: PlacedHeading<Row>, level: number) =>
    isGroup(heading) ? (
      <th key={index} colSpan={endIndex - index} scope="colgroup">
        <span className={styles.groupTitle} style={{ left: widths[0] }}>
          {heading.title}
        </span>
      </th>
    ) : (
      <ColumnTitle
        key={index}
        column={heading}
        isFirst={index === 0}
        rowSpan={headerRows.length - level}
        width={widths[index]!}
        scale={scale}
        {...actions}
      />
    )
  return (
    <thead>
      {headerRows.map((headerRow, level) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row of titles is identified by its level
        <tr key={level} style={{ height: headerRowHeight }}>
          {level === 0 && titleOf(firstHeading!, level)}
          {level === 0 && <HiddenTitles columns={startColumn - 1} rows={headerRows.length} />}
          {headerRow.filter((placed) => placed.from >= startColumn && placed.to <= endColumn).map((placed) => titleOf(placed, level))}
          {level === 0 && <HiddenTitles columns={widths.length - endColumn} rows={headerRows.length} />}
        </tr>
      ))}
    </thead>
  )
}

/** An empty cell in place of titles that are not visible. */
const HiddenTitles = ({ columns, rows }: { columns: number; rows: number }) =>
  columns > 0 && <td colSpan={columns} rowSpan={rows} aria-hidden />

interface ColumnTitleProps<Row> extends TitleActions {
  column: GridColumn<Row>
  isFirst: boolean
  rowSpan: number
  width: number
  scale: number
}

function ColumnTitle<Row>({ column, isFirst, rowSpan, width, scale, sorting, onSort, onResize }: ColumnTitleProps<Row>) {
  const { name, title, sorts } = column
  const sortDirection = sorting?.by !== name ? undefined : sorting.isDescending ? 'descending' : 'ascending'
  const Icon = sortDirection ? { ascending: AscendingIcon, descending: DescendingIcon }[sortDirection] : UnsortedIcon
  const sort = sorts ? () => onSort?.(name) : undefined
  return (
    <th rowSpan={rowSpan} scope="col" className={isFirst ? styles.first : undefined} aria-sort={sortDirection} data-column={name}>
      {sort ? (
        <button type="button" className={styles.sort} onClick={sort}>
          {title}
          <Icon />
        </button>
      ) : (
        title
      )}
      <ResizeHandle width={width} scale={scale} onResize={(newWidth) => onResize(name, newWidth)} onTap={sort} />
    </th>
  )
}
