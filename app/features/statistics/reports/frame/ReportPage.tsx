import { observer } from 'mobx-react-lite'
import { type ReactNode, useMemo } from 'react'
import FilterIcon from '~icons/ph/funnel'
import { writeJson } from '../../../../records/json'
import { TitleButton } from '../../../../ui/buttons/TitleButton'
import { DataGrid } from '../../../../ui/grid/DataGrid'
import { NoDataWidget } from '../../../../ui/lists/NoDataWidget'
import { UntilRead } from '../../../../ui/lists/UntilRead'
import { Pager } from './Pager'
import type { ReportController, Shown } from './ReportController'
import { ReportFrame } from './ReportFrame'
import styles from './ReportPage.module.css'
import type { ReportTable } from './ReportTable'
import { showReportFilter } from './showReportFilter'

interface ReportPageProps<Filter extends object, Answer, Row> {
  controller: ReportController<Filter, Answer, any>
  /** Where it names the period, that of the report which is shown. */
  title: string | ((filter: Filter) => string)
  /** The report, made of nothing but what is shown. */
  table: (shown: Shown<Filter, Answer>) => ReportTable<Row>
  /** How far the period has gone, for the title bar. */
  progress?: (answer: Answer) => string | null
  /** The rows of the filter sheet. */
  filters?: () => ReactNode
}

export const ReportPage = observer(function ReportPage<Filter extends object, Answer, Row>(props: ReportPageProps<Filter, Answer, Row>) {
  const { controller, title, table: tableOf, progress, filters } = props
  const { shown, screen, hasFailed, start, refresh, sortBy, turnTo } = controller
  const table = useMemo(() => shown && tableOf(shown), [shown, tableOf])
  const name = typeof title === 'string' ? title : title((shown?.question ?? controller).filter)
  const hasRows = Boolean(table?.rows.length)
  const right = (
    <>
      {progress && <span className={styles.progress}>进度：{(shown && progress(shown.answer)) ?? 0}</span>}
      {filters && <TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showReportFilter(controller, filters)} />}
    </>
  )
  const pager = shown && table?.pages ? <Pager page={shown.question.pageNum} pages={table.pages} onTurn={turnTo} /> : null
  return (
    <ReportFrame title={name} right={right} screen={screen} hasTable={hasRows} pager={pager}>
      {shown && table && hasRows && (
        <DataGrid
          columns={table.columns}
          rows={table.rows}
          subject={writeJson(shown.question)}
          storeyHeight={table.storeyHeight}
          scale={screen.scale}
          sorting={{ by: shown.question.order, isDescending: shown.question.desc }}
          onSort={sortBy}
          // Where there are no pages nothing sorts either, and a title is a cell like any other.
          onTitleTap={table.pages === undefined ? screen.toggle : undefined}
          onTap={screen.toggle}
          onRefresh={refresh}
        />
      )}
      {table && !hasRows && <NoDataWidget />}
      {!table && <UntilRead state={hasFailed ? 'ERROR' : 'LOADING'} read={start} />}
    </ReportFrame>
  )
})
