import { observer } from 'mobx-react-lite'
import { type ReactNode, useMemo } from 'react'
import FilterIcon from '~icons/ph/funnel'
import { writeJson } from '../../../../records/json'
import { TitleButton } from '../../../../ui/buttons/TitleButton'
import { DataGrid } from '../../../../ui/grid/DataGrid'
import { DataPlaceholder } from '../../../../ui/lists/DataPlaceholder'
import { Pager } from './Pager'
import type { ReportController, ReportResult } from './ReportController'
import { ReportFrame } from './ReportFrame'
import styles from './ReportPage.module.css'
import type { ReportTable } from './ReportTable'
import { showReportFilter } from './showReportFilter'

interface ReportPageProps<Filter extends object, Data, Row> {
  controller: ReportController<Filter, Data, any>
  /** If the title depends on the filter, a function that returns it. */
  title: string | ((filter: Filter) => string)
  /** Returns the table. It may depend only on its argument, because the result is memoized. */
  table: (result: ReportResult<Filter, Data>) => ReportTable<Row>
  /** How much of the period has passed, for the title bar. */
  progress?: (response: Data) => string | null
  /** The rows of the filter sheet. */
  filters?: () => ReactNode
}

export const ReportPage = observer(function ReportPage<Filter extends object, Data, Row>(props: ReportPageProps<Filter, Data, Row>) {
  const { controller, title, table: tableOf, progress, filters } = props
  const { report, screen, refresh, sortBy, goToPage } = controller
  const { value: response, loadedChoice: query } = report
  const table = useMemo(() => response && query && tableOf({ query, response }), [response, query, tableOf])
  const titleText = typeof title === 'string' ? title : title((query ?? controller).filter)
  const hasRows = Boolean(table?.rows.length)
  const titleBarButtons = (
    <>
      {progress && <span className={styles.progress}>进度：{(response && progress(response)) ?? 0}</span>}
      {filters && <TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showReportFilter(controller, filters)} />}
    </>
  )
  const pager = query && table?.pages ? <Pager page={query.pageNum} pages={table.pages} onTurn={goToPage} /> : null
  return (
    <ReportFrame title={titleText} right={titleBarButtons} screen={screen} hasTable={hasRows} pager={pager}>
      {query && table && hasRows && (
        <DataGrid
          columns={table.columns}
          rows={table.rows}
          contentKey={writeJson(query)}
          headerRowHeight={table.headerRowHeight}
          scale={screen.scale}
          sorting={{ by: query.order, isDescending: query.desc }}
          onSort={sortBy}
          // Reports without pages can't be sorted, so a tap on a column title does the same as a tap on a cell.
          onTitleTap={table.pages === undefined ? screen.toggleFullScreen : undefined}
          onTap={screen.toggleFullScreen}
          onRefresh={refresh}
        />
      )}
      {!hasRows && <DataPlaceholder source={report} />}
    </ReportFrame>
  )
})
