/*
 * Shows a `DataGrid` with a grouped heading, sortable columns and a cell that holds a button. The
 * columns describe how to get a text from a department, and the grid combines them with the rows.
 * Tapping a sortable heading reports its name, which is kept here and passed back as the current
 * sorting.
 */
import { useState } from 'react'
import { TapButton } from '../ui/buttons/TapButton'
import { DataGrid } from '../ui/grid/DataGrid'
import type { GridHeading } from '../ui/grid/GridColumn'
import { Section } from './Section'

interface Department {
  name: string
  zone: string
  sales: number
  target: number
}

/**
 * The last row holds the sums of the others, 35800 + 61250 = 97050. Its empty zone marks it as a
 * total.
 */
const departments: Department[] = [
  { name: '华东一部', zone: '华东战区', sales: 35800, target: 50000 },
  { name: '华东二部', zone: '华东战区', sales: 61250, target: 50000 },
  { name: '合计', zone: '', sales: 97050, target: 100000 },
]

/**
 * `cell` replaces the plain text with a button. For the total the empty zone makes it an empty
 * string, so that row gets no button.
 */
const columns: GridHeading<Department>[] = [
  { name: 'name', title: '部门', text: ({ name }) => name },
  { name: 'zone', title: '战区', text: ({ zone }) => zone },
  {
    title: '本月',
    columns: [
      { name: 'sales', title: '销售额', sorts: true, text: ({ sales }) => String(sales) },
      { name: 'target', title: '目标', sorts: true, text: ({ target }) => String(target) },
    ],
  },
  { name: 'action', title: '操作', width: 90, text: () => '配置任务', cell: ({ zone }) => zone && <TapButton>配置任务</TapButton> },
]

export function GridWidgets() {
  // Has to match the `name` of a column; the direction is fixed to descending.
  const [sortedColumn, setSortedColumn] = useState('sales')
  return (
    <Section title="表格">
      <DataGrid columns={columns} rows={departments} sorting={{ by: sortedColumn, isDescending: true }} onSort={setSortedColumn} />
    </Section>
  )
}
